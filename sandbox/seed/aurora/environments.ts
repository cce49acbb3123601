/*
 * Describes the demo environments as plain data: three are written out in full, eight small ones
 * are generated from short tuples, and the rest are imported. Everything ends up in one ordered
 * list, which instance.ts turns into real environments together with the activities. Rounds refer
 * to activities by title and members are keyed by person id, so a changed title or id has to be
 * changed here as well. Between them the environments cover different cases, such as ranking on
 * and off, no tracks at all, and other kinds of avatar.
 */
import type { DemoEnvironment } from '../environments';
import { BEAN_TO_CUP } from './beanToCup';
import { MAPS } from './maps';
import { PRACTICE } from './practice';
import { RECIPES } from './recipes';

/**
 * Covers the thumbnails in the competicoes folder only. Backgrounds and the shared numbered
 * thumbnails lie in other folders, so their addresses are written out in full. The {origin} part
 * stays in the text as a placeholder.
 */
const picture = (name: string) => `{origin}/files/aurora/competicoes/${name}.svg`;

/**
 * The same title may serve several rounds: 'Alergia' appears in three. In messages the first
 * number is the sender and the second the receiver, so [105, 101, ...] goes from 105 to 101, and
 * both have to be members. A feedback message adds a fourth value, its score, which must fit the
 * scale of 5. In the first two rounds among colleagues the points match the criteria: 3 thanks at
 * 10 points make 30, and 2 feedbacks at 10 points make 20. One round is 'automatically' and
 * another 'moderated', so both ways of handling thanks have data.
 */
const HOSPITALITY: DemoEnvironment = {
  competition_id: 202,
  group_ids: [12],
  name: 'Atendimento que acolhe',
  description: 'Receber bem, ouvir, resolver. Para quem está no balcão.',
  competition_thumbnail_url: picture('atendimento-que-acolhe'),
  competition_background_url: '{origin}/files/aurora/fundos/balcao.svg',
  visualization_of_ranking_participants_type_id: 'top_users_on_ranking',
  display_top_users_on_ranking: 3,
  switched: {
    competition_theme: 'mata',
    show_top_round_ranking: true,
    enable_posts_by_competition_on_direct_channel: true,
  },
  partners: { conquistePontos: {} },
  tracks: [
    {
      description: 'Primeiros cinco minutos',
      enable_track_certificate: true,
      certificate_id: 1,
      steps: { 101: 'AaA.' },
      rounds: [
        { name: 'Um bom-dia de verdade', activities: ['Primeiro olhar', 'Nome na xícara', 'Despedida'] },
        { name: 'Ler a fila', activities: ['Ler a fila', 'Primeiro olhar'] },
        { name: 'Sugerir sem empurrar', activities: ['Sugerir sem empurrar', 'Explicar sem complicar'] },
        { name: 'Fechar o pedido', activities: ['Alergia', 'Nome na xícara', 'Quando você estuda'] },
      ],
    },
    {
      description: 'Quando algo dá errado',
      steps: { 101: 'f' },
      rounds: [
        { name: 'Ouvir até o fim', activities: ['Cliente irritado', 'Todo mundo cabe', 'Alergia'] },
        { name: 'Trocar sem drama', activities: ['Pedido trocado', 'Cliente irritado'] },
        { name: 'Pedir ajuda', activities: ['Alergia', 'Queimadura'] },
        { name: 'Voltar a sorrir', activities: ['Despedida', 'O que você leva daqui'] },
      ],
    },
    PRACTICE,
    {
      description: 'Entre colegas',
      rounds: [
        {
          name: 'Quem ajudou você?',
          description: 'Três agradecimentos a quem deixou seu turno mais leve.',
          activities: ['Obrigada, colega'],
          points: 30,
          acknowledgement_criteria: {
            number_of_acknowledgements_sent: 3,
            points_per_acknowledgement_sent: 10,
            coins_per_acknowledgement_sent: 0,
            points_per_acknowledgement_received: 5,
            coins_per_acknowledgement_received: 0,
            round_acknowledgement_type_id: 'automatically',
            target_audience_id: 'competition',
          },
          messages: [
            [113, 101, 'Você ficou até o fim comigo no sábado da fila. Não esqueço.'],
            [101, 112, 'Obrigada por trocar o turno quando minha filha ficou doente.'],
            [105, 101, 'Aprendí a vaporizar la leche mirándote. ¡Gracias, Ana!'],
          ],
        },
        {
          name: 'Um retorno honesto',
          activities: ['Um retorno honesto'],
          points: 20,
          feedback_criteria: {
            scale: 5,
            number_of_feedbacks_sent: 2,
            points_per_feedback_sent: 10,
            points_per_feedback_received: 5,
            target_audience_id: 'group',
          },
          messages: [
            [112, 101, 'Explica cada café com calma. Pode chamar mais gente para a degustação.', 5],
            [101, 113, 'Recebe todo mundo pelo nome. Experimente anotar os pedidos grandes.', 4],
          ],
        },
        {
          name: 'Quem segurou o sábado?',
          description: 'A Marina lê cada reconhecimento antes de ele chegar.',
          activities: ['Valeu, time!'],
          points: 20,
          acknowledgement_criteria: {
            number_of_acknowledgements_sent: 2,
            points_per_acknowledgement_sent: 5,
            coins_per_acknowledgement_sent: 1,
            points_per_acknowledgement_received: 10,
            coins_per_acknowledgement_received: 2,
            round_acknowledgement_type_id: 'moderated',
            target_audience_id: 'competition',
          },
          messages: [
            [110, 113, 'Quando a máquina parou, você conversou com a fila inteira. Ninguém foi embora.'],
            [112, 105, 'Lavou xícara por duas horas sem reclamar. Sem você, não tinha café.'],
            [105, 110, 'Me enseñaste a cerrar la caja con calma. ¡Gracias!'],
          ],
        },
      ],
    },
  ],
  members: {
    101: {},
    102: { competition_profile: 'gestor' },
    104: {},
    105: {},
    110: {},
    111: {},
    112: {},
    113: {},
  },
};

/**
 * This is the case without a ranking. The ranking, the ranking of people and a person's own
 * position are three separate switches, so all three are set to false. The first track is
 * mandatory and the second is not. Points are set on three rounds of the second track, and the
 * other rounds leave them out. Only 101, 102 and 111 are members here.
 */
const SAFETY: DemoEnvironment = {
  competition_id: 203,
  group_ids: [11],
  name: 'Segurança na torrefação',
  description: 'Calor, máquinas e poeira: trabalhar sem se machucar.',
  competition_thumbnail_url: picture('seguranca-na-torrefacao'),
  switched: { enable_ranking: false, enable_user_ranking: false, enable_user_ranking_position: false },
  tracks: [
    {
      description: 'Antes de ligar o torrador',
      is_mandatory: true,
      steps: { 101: '' },
      rounds: [
        {
          name: 'Equipamento de proteção',
          activities: ['Equipamento de proteção', 'Queimadura', 'Saco de sessenta quilos'],
        },
        { name: 'Bloqueio e etiqueta', activities: ['Bloqueio e etiqueta', 'Quase acidente'] },
        { name: 'Poeira e faíscas', activities: ['Poeira e faíscas', 'Fogo no torrador', 'Extintor'] },
        { name: 'Rotas de saída', activities: ['Rotas de saída', 'Cheiro de gás'] },
      ],
    },
    {
      description: 'Higiene atrás do balcão',
      rounds: [
        { name: 'Mãos limpas', activities: ['Mãos limpas, café bom'], points: 40 },
        { name: 'O que ficou da higiene', activities: ['O que ficou da higiene'] },
        { name: 'Torra certa', activities: ['Torra certa'], points: 20 },
        { name: 'Grão ligeiro', activities: ['Grão ligeiro'], points: 10 },
      ],
    },
  ],
  members: { 101: {}, 102: { competition_profile: 'gestor' }, 111: {} },
};

/**
 * The case of an environment with nothing in it yet: it has members and a manager, but no tracks
 * and no groups. Code that takes the first track or divides by the number of rounds meets an empty
 * list here. The id 204 comes directly before 205, where the small environments start.
 */
const WELCOME: DemoEnvironment = {
  competition_id: 204,
  group_ids: [],
  name: 'Novidades da Aurora',
  description: 'Ainda em preparação: as trilhas chegam em breve.',
  competition_thumbnail_url: '{origin}/files/_base/thumbnails/thumbnail04.png',
  tracks: [],
  members: { 101: {}, 102: { competition_profile: 'gestor' }, 111: {} },
};

/**
 * Small environments with a single track: name, description and the titles of the questions. With these,
 * some people have a dozen environments.
 */
const SMALL: [name: string, description: string, titles: string[]][] = [
  ['Abertura da loja', 'Da chave na porta ao primeiro café.', ['Moagem', 'Crema', 'Primeiro olhar']],
  [
    'Fechamento da loja',
    'O que fica pronto para amanhã.',
    ['Limpeza do grupo', 'Café moído', 'Cheiro de gás'],
  ],
  ['Café gelado', 'Para os meses de verão.', ['Extração a frio', 'Proporção', 'Sugerir sem empurrar']],
  ['Barista júnior', 'O primeiro degrau atrás da máquina.', ['Espresso da casa', 'Espresso amargo', 'Crema']],
  [
    'Barista pleno',
    'Constância: a centésima xícara igual à primeira.',
    ['Vaporização', 'Arte no leite', 'Moagem'],
  ],
  ['Compras de café verde', 'Ler fichas, provar, decidir.', ['Peneira 17', 'Umidade', 'Mesa de prova']],
  [
    'Loja para todos',
    'Acessibilidade no dia a dia.',
    ['Todo mundo cabe', 'Explicar sem complicar', 'Ler a fila'],
  ],
  ['Brigada de emergência', 'Quem sabe o que fazer primeiro.', ['Extintor', 'Rotas de saída', 'Queimadura']],
];

/**
 * Environments in which learners have another kind of avatar than in the rest of the company, keyed by id.
 */
const PICTURES: Record<number, DemoEnvironment['switched']> = {
  205: { force_avatar: true },
  206: { avatar_type: 'mascote' },
  207: { avatar_type: 'foto' },
  208: { avatar_type: 'nenhum' },
};

/** How many days ago Tomás completed these environments. He must repeat them every 90 days. */
const DONE_BY_TOMAS: Record<number, number> = { 206: 70, 211: 30, 212: 92 };

/**
 * The place in SMALL decides the id, so the eight entries become 205 to 212. A new entry belongs
 * at the end: one in the middle would shift the later ids and attach PICTURES and DONE_BY_TOMAS to
 * other environments. Index 1 gives id 206, thumbnail02, the 'mascote' avatar and a track finished
 * 70 days ago. Ids 209 to 212 have no picture entry, so switched is undefined. The test with 'in'
 * asks for the key, so a value of 0 days would count too; without a key, nothing is spread into
 * the track. At 92 days, 212 is past the 90-day limit, while 206 and 211 are within it.
 */
const smallEnvironments = SMALL.map(
  ([name, description, titles], index): DemoEnvironment => ({
    competition_id: 205 + index,
    group_ids: [],
    name,
    description,
    competition_thumbnail_url: `{origin}/files/_base/thumbnails/thumbnail${String(index + 1).padStart(2, '0')}.png`,
    switched: PICTURES[205 + index],
    tracks: [
      {
        description: name,
        rounds: titles.map((title) => ({ name: title, activities: [title] })),
        ...(205 + index in DONE_BY_TOMAS && { steps: { 112: 'AAA' }, daysAgo: DONE_BY_TOMAS[205 + index] }),
      },
    ],
    members: { 102: { competition_profile: 'gestor' }, 111: {}, 112: {} },
  }),
);

/**
 * The order of this list matters, because instance.ts numbers the environments by their place,
 * starting from 1. BEAN_TO_CUP gets order 1, the small ones get 5 to 12, and RECIPES and MAPS get
 * 13 and 14. An environment that sets its own order keeps it, since its fields are spread after
 * the number.
 */
export const AURORA_ENVIRONMENTS = [
  BEAN_TO_CUP,
  HOSPITALITY,
  SAFETY,
  WELCOME,
  ...smallEnvironments,
  RECIPES,
  MAPS,
];
