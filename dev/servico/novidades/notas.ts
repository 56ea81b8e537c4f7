/*
 * Holds the release notes as plain data, put in order by hand, since nothing here sorts them. The
 * top entry takes its version from `package.json`, and publication is recorded by version, so
 * raising the app's version renames that entry and makes it a draft again until the staff
 * publishes the new number. To keep a note for the old version, give it that version as a literal
 * and the status `publicada`, as the entries below have, and put a new entry above it. The texts
 * carry Markdown marks such as `**` and backticks as ordinary characters.
 */
import type { Nota } from '#comum/tipos/novidades.ts'
import pacote from '../../../package.json' with { type: 'json' }

/**
 * Gives several texts the same kind and keeps their order: `doTipo('melhoria', 'a', 'b')` makes
 * two items, both of kind `melhoria`. It returns an array, so callers spread it into `items`;
 * without the `...` the list would be nested. With no texts it adds nothing. Kinds are written
 * without accents, as in `seguranca` and `correcao`.
 */
const doTipo = (tipo: string, ...textos: string[]) => textos.map((texto) => ({ tipo, texto }))

/** The newest first. The one of the app's own version waits for the staff. */
export const NOTAS: readonly Nota[] = [
  {
    version: pacote.version,
    status: 'rascunho',
    released_on: '2026-12-26',
    summary: 'Seu cartão com a sua cara, um mascote para o servidor, mais jogos e a Loja.',
    items: [
      ...doTipo(
        'novo',
        '**Perfil**: apelido, foto, capa, cor, estilo do nome e selos, editados ao lado do seu cartão.',
        '**Efeitos do perfil**: o catálogo inteiro toca no cartão, e vários reagem quando você fala.',
        '**Mascote**: um gato que mora no servidor, cresce com a galera e fala na call.',
        '**Mais jogos**: telas de PUBG, Fortnite e ROB RUN, o rank do Valorant no cartão e convite para o seu servidor do Roblox.',
        '**Conexões**: Spotify, Steam, Riot, FACEIT, Gamers Club, PUBG, Fortnite, Twitch e YouTube em um só lugar.',
        '**Loja**: planos, efeitos para provar no seu cartão e impulsos para o servidor, por Pix ou cartão.',
      ),
      ...doTipo(
        'melhoria',
        'O Murel percebe o que você está jogando, e **Jogando agora** mostra quem está em quê.',
        'As sobreposições, o aceite automático e o início com o Windows ganharam as suas opções nas configurações.',
      ),
    ],
  },
  {
    version: '0.0.4',
    status: 'publicada',
    released_on: '2026-12-26',
    summary: 'Companhia para o League e o CS2, conquistas e campeonatos.',
    items: [
      ...doTipo(
        'novo',
        '**League of Legends**: build, runas e dicas durante a partida, com um painel que aparece no `Tab`.',
        '**Counter-Strike 2**: a partida ao vivo e o seu histórico.',
        '**Conquistas** que abrem com as suas horas de jogo e os seus ranks.',
        '**Eventos e campeonatos** do servidor, com presença confirmada e chaveamento.',
      ),
      ...doTipo('melhoria', 'Os enfeites animados param enquanto você digita, joga ou compartilha a tela.'),
      ...doTipo('seguranca', 'Dá para **denunciar** uma mensagem ou uma pessoa à equipe do Murel.'),
    ],
  },
  {
    version: '0.0.3',
    status: 'publicada',
    released_on: '2026-12-26',
    summary: 'Voz, câmera e tela: a call chegou.',
    items: [
      ...doTipo(
        'novo',
        '**Canais de voz** com câmera, aperte para falar e supressão de ruído pelo [RNNoise](https://github.com/xiph/rnnoise).',
        '**Compartilhamento de tela**, com o som do computador.',
        '**Soundboard** e salas para assistir junto.',
        'A call aparece por cima do jogo.',
      ),
    ],
  },
  {
    version: '0.0.2',
    status: 'publicada',
    released_on: '2026-12-26',
    summary: 'Servidores, chat e amigos.',
    items: [
      ...doTipo(
        'novo',
        '**Servidores** com canais, cargos e convites.',
        '**Chat** com menções, anexos, GIFs e busca.',
        '**Amigos**, conversas diretas e grupos.',
      ),
      ...doTipo('correcao', 'O aviso de sessão inválida não aparece mais ao abrir o app.'),
    ],
  },
  {
    version: '0.0.1',
    status: 'publicada',
    released_on: '2026-12-26',
    summary: 'A primeira versão do Murel.',
    items: [
      ...doTipo('novo', 'Sua conta, os temas e os fundos animados.', 'O Murel fica na bandeja e se atualiza sozinho.'),
      ...doTipo('seguranca', '**Verificação em duas etapas**, com códigos de recuperação.'),
    ],
  },
]
