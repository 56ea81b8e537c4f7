/** What an account shows of itself, and what each of its sessions last said and heard of it. */
export const TABELAS_DE_PRESENCA = `
  CREATE TABLE IF NOT EXISTS perfil (
    conta TEXT PRIMARY KEY REFERENCES conta ON DELETE CASCADE, dados TEXT NOT NULL
  ) STRICT;
  CREATE TABLE IF NOT EXISTS perfilDaSessao (
    sessao TEXT PRIMARY KEY REFERENCES sessao ON DELETE CASCADE, dito TEXT NOT NULL, ouvido TEXT NOT NULL
  ) STRICT;

  CREATE VIEW IF NOT EXISTS pessoa AS
    SELECT id, nome, coalesce(nullif(trim(dados ->> 'apelido'), ''), nome) AS exibicao
    FROM conta LEFT JOIN perfil ON perfil.conta = id;
  DROP VIEW IF EXISTS conhece;
  CREATE VIEW conhece AS
    SELECT id AS conta, id AS outra FROM conta
    UNION SELECT eu.conta, outro.conta FROM membro eu JOIN membro outro USING (servidor)
    UNION SELECT eu.conta, outro.conta FROM participante eu JOIN participante outro USING (conversa)
    UNION SELECT de, para FROM laco WHERE tipo = 'amigo';`
