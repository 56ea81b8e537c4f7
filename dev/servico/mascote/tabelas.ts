/**
 * `lida` is the last message that the pet has read, and `rodada` the last five minutes in which it looked into the calls.
 * People join by several roads, one of them a trigger, so a trigger notes whom the pet has to greet.
 */
export const TABELAS_DO_MASCOTE = `
  CREATE TABLE IF NOT EXISTS mascote (
    servidor TEXT PRIMARY KEY REFERENCES servidor ON DELETE CASCADE, dados TEXT NOT NULL,
    lida INTEGER NOT NULL, rodada INTEGER NOT NULL, experiencia INTEGER NOT NULL DEFAULT 0,
    carinhos INTEGER NOT NULL DEFAULT 0, petiscos INTEGER NOT NULL DEFAULT 0,
    humor TEXT, humorAte INTEGER NOT NULL DEFAULT 0
  ) STRICT;
  CREATE TABLE IF NOT EXISTS experienciaDoDia (
    servidor TEXT NOT NULL REFERENCES mascote ON DELETE CASCADE, conta TEXT NOT NULL REFERENCES conta ON DELETE CASCADE,
    dia TEXT NOT NULL, pontos INTEGER NOT NULL, PRIMARY KEY (servidor, conta)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS recemChegado (
    servidor TEXT NOT NULL REFERENCES mascote ON DELETE CASCADE, conta TEXT NOT NULL, PRIMARY KEY (servidor, conta),
    FOREIGN KEY (servidor, conta) REFERENCES membro ON DELETE CASCADE
  ) STRICT;
  CREATE TRIGGER IF NOT EXISTS membroNovo AFTER INSERT ON membro
    BEGIN INSERT INTO recemChegado SELECT servidor, new.conta FROM mascote WHERE servidor = new.servidor; END;

  CREATE TABLE IF NOT EXISTS avisoDado (sala TEXT PRIMARY KEY, minuto INTEGER NOT NULL) STRICT;
  CREATE TABLE IF NOT EXISTS fraseGravada (
    servidor TEXT NOT NULL REFERENCES servidor ON DELETE CASCADE, id TEXT NOT NULL, bytes BLOB NOT NULL,
    PRIMARY KEY (servidor, id)
  ) STRICT;`
