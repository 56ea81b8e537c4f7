/**
 * A team's captain is its first player; until the draw, whoever leaves the server leaves their team. `provaConhecida`
 * stands for what FACEIT and Riot know: the proofs that confirm a score, each once.
 */
export const TABELAS_DE_TORNEIOS = `
  CREATE TABLE IF NOT EXISTS torneio (
    id TEXT PRIMARY KEY, servidor TEXT NOT NULL REFERENCES servidor ON DELETE CASCADE,
    organizador TEXT NOT NULL REFERENCES conta, evento TEXT NOT NULL UNIQUE REFERENCES evento ON DELETE CASCADE,
    nome TEXT NOT NULL, jogo TEXT NOT NULL, formato TEXT NOT NULL, tamanhoTime INTEGER NOT NULL,
    maxTimes INTEGER NOT NULL, melhorDe INTEGER NOT NULL, inicio INTEGER NOT NULL, regras TEXT NOT NULL,
    estado TEXT NOT NULL DEFAULT 'inscricoes', campeao TEXT NOT NULL DEFAULT ''
  ) STRICT;
  CREATE TABLE IF NOT EXISTS timeInscrito (
    id TEXT PRIMARY KEY, torneio TEXT NOT NULL REFERENCES torneio ON DELETE CASCADE, nome TEXT NOT NULL,
    checkin INTEGER NOT NULL DEFAULT 0, semente INTEGER
  ) STRICT;
  CREATE TABLE IF NOT EXISTS jogadorInscrito (
    ordem INTEGER PRIMARY KEY AUTOINCREMENT, torneio TEXT NOT NULL,
    time TEXT NOT NULL REFERENCES timeInscrito ON DELETE CASCADE, conta TEXT NOT NULL REFERENCES conta,
    UNIQUE (torneio, conta)
  ) STRICT;
  CREATE TRIGGER IF NOT EXISTS timeDesfalcado AFTER DELETE ON jogadorInscrito BEGIN
    UPDATE timeInscrito SET checkin = 0 WHERE id = old.time;
    DELETE FROM timeInscrito WHERE id = old.time AND NOT EXISTS (SELECT 1 FROM jogadorInscrito WHERE time = old.time);
  END;
  CREATE TRIGGER IF NOT EXISTS inscritoSaiu AFTER DELETE ON membro BEGIN
    DELETE FROM jogadorInscrito WHERE conta = old.conta
      AND torneio IN (SELECT id FROM torneio WHERE servidor = old.servidor AND estado IN ('inscricoes', 'checkin'));
  END;
  CREATE TABLE IF NOT EXISTS confronto (
    id TEXT PRIMARY KEY, torneio TEXT NOT NULL REFERENCES torneio ON DELETE CASCADE, rodada INTEGER NOT NULL,
    posicao INTEGER NOT NULL, a TEXT, b TEXT, estado TEXT NOT NULL, placarA INTEGER, placarB INTEGER, vencedor TEXT,
    reportadoPor TEXT REFERENCES conta, conferida TEXT NOT NULL DEFAULT '', UNIQUE (torneio, rodada, posicao)
  ) STRICT;
  CREATE TABLE IF NOT EXISTS provaConhecida (
    jogo TEXT NOT NULL, prova TEXT NOT NULL, usada INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (jogo, prova)
  ) STRICT;
  INSERT OR IGNORE INTO provaConhecida (jogo, prova)
    VALUES ('lol', 'BR1_3012345678'), ('cs2', 'https://www.faceit.com/pt/cs2/room/1-exemplo');`
