/*
 * Describes the environments of one company as data: tracks made of rounds, and members keyed by
 * user id. Rounds name their activities by title, so renaming an activity in the Markdown texts
 * means changing it here too. The numbers in `open` are days relative to the present, which keeps
 * past and future rounds in place whenever the data is created. Links and prerequisites contain
 * written-out ids that agree with positions: 4010205 is the fifth round of the second track of
 * environment 401. Inserting or moving a track or round therefore means checking these ids.
 */
import type { DemoEnvironment, DemoTrack } from '../environments';
import { menuItem } from '../menus';
import { QUESTION_TITLES } from './content';
import { ROUTE_MAP } from './routeMap';
import { SOUTHERN_DELIVERIES } from './south';
import { staffOf } from './staff';

/**
 * Pictures drawn for a single environment. Others use the numbered thumbnails in the _base folder.
 */
const picture = (name: string) => `{origin}/files/veloz/competicoes/${name}.svg`;
/**
 * Three rounds of the track 'Na estrada' share this object, so a change applies to all of them.
 * `as const` keeps 'competicao' as a literal type, where a plain object would widen it to string.
 */
const duel = {
  status: true,
  points: 50,
  target_audience_id: 'competicao',
  is_challenge_required: true,
} as const;

/** In this environment, Rafael sees a module in every possible state. */
const SAFE_DRIVING: DemoEnvironment = {
  competition_id: 401,
  group_ids: [21],
  name: 'Direção segura',
  description: 'Estrada, chuva, cansaço: as decisões que trazem todos para casa.',
  competition_thumbnail_url: picture('direcao-segura'),
  competition_background_url: '{origin}/files/veloz/fundos/estrada.svg',
  switched: {
    competition_theme: 'horizonte',
    enable_competition_menu_management: true,
    enable_group_ranking: true,
  },
  partners: {
    giftpremium: { can_transfer_coins: false, min_of_coins_to_be_able_to_transfer: 0 },
    conquistePontos: {},
  },
  menu_items: [
    menuItem('top_menu', 'mission', 'Missões', { order: '1' }),
    menuItem('top_menu', 'ranking', 'Ranking', { order: '2' }),
    menuItem('top_menu', 'track', 'Trilhas', { order: '3' }),
    menuItem('left_menu', 'custom_menu_item_1', 'Condição das estradas', {
      order: '9',
      type: 'gradient',
      gradient1: '4338a8',
      gradient2: '7f77d6',
      gradientText: 'ffffff',
      externalLinkUrl: '{origin}/files/veloz/paginas/estradas.html',
      openExternalLinkOnNewTab: 'true',
    }),
    menuItem('left_menu', 'custom_menu_item_2', 'Canal da Veloz', {
      order: '10',
      externalLinkUrl: '{origin}/#/competition/401/externalapp/directChannel',
    }),
  ],
  tracks: [
    {
      description: 'Antes de sair',
      is_mandatory: true,
      enable_track_certificate: true,
      certificate_id: 2,
      steps: { 301: 'AafL.c' },
      rounds: [
        { name: 'Sono e descanso', activities: ['Sono', 'Descanso', 'Por que paramos'] },
        {
          name: 'Vistoria em dez pontos',
          activities: ['Vistoria de saída', 'Pneu', 'Guia de vistoria'],
          allow_review_after_finishing_mission: false,
        },
        { name: 'Carga bem presa', activities: ['Carga presa', 'Empilhar', 'Levantar peso'] },
        { name: 'Campanha de inverno', activities: ['Neblina', 'Chuva'], open: [-70, -12] },
        { name: 'Operação Carnaval', activities: ['Rota e paradas', 'Descanso'], open: [-90, -25] },
        { name: 'Rota e paradas', activities: ['Rota e paradas', 'Descanso', 'Sono', 'Acidente à frente'] },
        {
          name: 'Pronto para sair',
          description: 'A última conferência antes da sua primeira viagem.',
          activities: ['Por que paramos', 'Pronto para sair?'],
        },
      ],
    },
    {
      description: 'Na estrada',
      type_id: 'icons',
      steps: { 301: 'A..A', 305: 'aA' },
      rounds: [
        {
          name: 'Distância que salva',
          activities: ['Distância que salva', 'Ponto cego', 'Celular'],
          challenge: duel,
        },
        { name: 'Chuva e neblina', activities: ['Chuva', 'Aquaplanagem', 'Neblina'], challenge: duel },
        {
          name: 'Serra abaixo',
          activities: ['Serra abaixo', 'Distância que salva', 'Pneu'],
          challenge: duel,
        },
        { name: 'Relato de viagem', activities: ['Celular', 'Relato de viagem'] },
        {
          name: 'Reação em três minutos',
          description: 'Na estrada ninguém espera você pensar: cinco decisões em três minutos.',
          activities: ['Aquaplanagem', 'Ponto cego', 'Acidente à frente', 'Celular', 'Neblina'],
          limit_time: 180,
          show_stopwatch: true,
        },
        {
          name: 'Primeiros socorros',
          activities: ['Acidente à frente', 'Zona de risco'],
          enable_prerequisite_between_modules: true,
          prerequisite: '4010205',
        },
        { name: 'Volta no pátio', activities: ['Aquaplanagem', 'Volta no pátio'] },
        { name: 'Direção defensiva', activities: ['Curso da escola parceira'], is_finished_outside: true },
        { name: 'Transporte de químicos', activities: ['Carga presa', 'Acidente à frente'] },
        { name: 'Verão na estrada', activities: ['Chuva', 'Pneu'], open: [4, 80] },
        {
          name: 'No galpão: etiqueta',
          link: { type: 'round', competition_url_id: 402, track_url_id: 40201, round_url_id: 4020101 },
        },
        { name: 'Reveja a saída', link: { type: 'track', competition_url_id: 401, track_url_id: 40101 } },
        { name: 'Conheça a operação', link: { type: 'competition', competition_url_id: 402 } },
      ],
    },
    {
      description: 'Desafios do mês',
      steps: { 301: 'a' },
      rounds: [
        { name: 'Dez decisões', activities: QUESTION_TITLES.slice(0, 10), allow_navigation: true },
        { name: 'Prova geral', activities: QUESTION_TITLES, points: 400, allow_navigation: true },
        {
          name: 'Cem entregas com foto',
          description: 'Foto com o volume e o número da porta, cem vezes neste mês.',
          activities: ['Cem entregas com foto'],
          goal: { target: 100, counted: { 301: 64, 303: 88, 304: 12, 305: 100, 306: 71, 307: 45, 308: 93 } },
        },
      ],
    },
  ],
  members: {
    301: { is_initial: true },
    302: { competition_profile: 'gestor' },
    304: {},
    305: {},
    306: {},
    307: {},
    308: {},
    311: {},
  },
};

/**
 * Rounds in environment 401 link here: to the environment as a whole, and to round 4020101, which
 * is 'Ler a etiqueta', the first round of the first track. That track and round have to stay first
 * for the link to lead to the label exercise its name promises. User 301 is a member of both
 * environments and has steps in both tracks here.
 */
const OPERATION: DemoEnvironment = {
  competition_id: 402,
  group_ids: [22],
  name: 'Operação sem erro',
  description: 'Separar, conferir, carregar: cada volume no lugar certo.',
  competition_thumbnail_url: picture('operacao-sem-erro'),
  competition_background_url: '{origin}/files/veloz/fundos/galpao.svg',
  // `enable_competition_menu_management` gives the environment a menu of its own, in which learners choose a
  // track.
  switched: {
    competition_theme: 'mata',
    show_top_round_ranking: true,
    enable_competition_menu_management: true,
    enable_group_ranking: true,
    ranking_user_group_list_mode: 'custom',
  },
  tracks: [
    {
      description: 'Dentro do galpão',
      steps: { 301: 'Af.' },
      rounds: [
        { name: 'Ler a etiqueta', activities: ['Etiqueta', 'Empilhar', 'Mapa do galpão'] },
        { name: 'Separação por onda', activities: ['Separação por onda', 'Inventário', 'Frio'] },
        { name: 'Conferência dupla', activities: ['Conferência dupla', 'Caixa amassada'] },
        { name: 'Doca limpa', activities: ['Doca limpa', 'Empilhadeira', 'Ideia para o galpão'] },
      ],
    },
    {
      description: 'Última milha',
      type_id: 'icons',
      steps: { 301: 'a' },
      rounds: [
        {
          name: 'Roteiro do dia',
          activities: ['Roteiro', 'Condição das estradas', 'Melhor hora para estudar'],
        },
        { name: 'Entrega com foto', activities: ['Foto da entrega', 'Ninguém em casa', 'Cachorro'] },
        { name: 'Devoluções', activities: ['Devolução', 'Fim do dia'] },
        { name: 'Falar com quem recebe', activities: ['Falar com quem recebe', 'Zona de risco'] },
      ],
    },
  ],
  members: {
    301: {},
    302: { competition_profile: 'gestor' },
    303: {},
    305: {},
    306: {},
    307: {},
    308: {},
  },
};

/** A mandatory environment in which Rafael has finished, missed and future tracks. */
const WELCOME: DemoEnvironment = {
  competition_id: 403,
  group_ids: [20],
  name: 'Boas-vindas à Veloz',
  description: 'O que todo mundo aqui sabe: quem somos, como trabalhamos, a quem perguntar.',
  is_mandatory: true,
  competition_thumbnail_url: '{origin}/files/_base/thumbnails/thumbnail03.png',
  tracks: [
    {
      description: 'Primeira semana',
      is_mandatory: true,
      steps: { 301: 'AA' },
      rounds: [
        { name: 'Quem faz a Veloz', activities: ['Por que paramos', 'Falar com quem recebe'] },
        { name: 'Seu primeiro turno', activities: ['Descanso', 'Levantar peso'] },
      ],
    },
    {
      description: 'Código de conduta',
      is_mandatory: true,
      rounds: [
        { name: 'O combinado', activities: ['Celular', 'Caixa amassada'], open: [-5, 25] },
        { name: 'Quando avisar', activities: ['Acidente à frente', 'Cachorro'], open: [-5, 25] },
      ],
    },
    {
      description: 'Campanha do agasalho',
      steps: { 301: 'A' },
      rounds: [
        { name: 'Como doar', activities: ['Doca limpa'], open: [-80, -30] },
        { name: 'Separar as caixas', activities: ['Empilhar', 'Etiqueta'], open: [-80, -30] },
      ],
    },
    {
      description: 'Semana da segurança',
      steps: { 301: 'AL' },
      rounds: [
        { name: 'Olhar antes', activities: ['Zona de risco'], open: [-60, -20] },
        { name: 'Contar depois', activities: ['Acidente à frente', 'Levantar peso'], open: [-60, -20] },
      ],
    },
  ],
  members: { 301: {}, 302: { competition_profile: 'gestor' }, 306: {}, 308: {} },
};

/**
 * Ids of groups. The list is used twice, and both uses have to agree: `CERTIFIED` takes the people
 * with completed steps from these groups, and the first row of `SMALL` makes the staff of the same
 * groups members. With different lists, people could have progress in an environment they don't
 * belong to. Numeric keys of an object come in ascending order, so `CERTIFIED` picks the people
 * with the lowest ids. Their 'AAA' has one character for each of the three rounds.
 */
const BASES = [25, 26, 29, 30, 31, 33, 34];
/**
 * Groups of the one forklift environment, whose staff become its members.
 */
const WAREHOUSE = [35, 36];

/** 116 people have completed this track and have a certificate. */
const CERTIFIED: Partial<DemoTrack> = {
  enable_track_certificate: true,
  certificate_id: 2,
  steps: Object.fromEntries(
    Object.keys(staffOf(BASES))
      .slice(0, 120)
      .map((id) => [id, 'AAA']),
  ),
};

/**
 * Small environments with a single track: name, titles of the questions, groups, and changes to the track.
 */
const SMALL: [name: string, titles: string[], groups?: number[], track?: Partial<DemoTrack>][] = [
  ['Entregas no interior', ['Roteiro', 'Cachorro', 'Ninguém em casa'], BASES, CERTIFIED],
  ['Carga refrigerada', ['Frio', 'Etiqueta']],
  ['Empilhadeira', ['Empilhadeira', 'Zona de risco'], WAREHOUSE],
  ['Turno da noite', ['Sono', 'Descanso']],
  ['Inventário anual', ['Inventário', 'Conferência dupla']],
  ['Devoluções sem atrito', ['Devolução', 'Falar com quem recebe']],
  ['Chuva forte', ['Chuva', 'Aquaplanagem', 'Neblina']],
  ['Volumes frágeis', ['Caixa amassada', 'Empilhar']],
  ['Rotas de serra', ['Serra abaixo', 'Pneu']],
];

/**
 * Expands each row into an environment with one track and one round for each title. Ids follow the
 * position: the nine rows get 404 to 412, so a tenth would collide with 413 below, and a row
 * inserted higher up shifts the ids after it. Index 6, 'Chuva forte', is the mandatory
 * environment, and the tracks at index 2 and 6 are mandatory too. `track` is spread last and can
 * replace any of these values. Staff come after users 302 and 308, so an entry from `staffOf` with
 * one of these ids would win.
 */
const smallEnvironments = SMALL.map(
  ([name, titles, group_ids = [], track], index): DemoEnvironment => ({
    competition_id: 404 + index,
    group_ids,
    name,
    is_mandatory: index === 6,
    competition_thumbnail_url: `{origin}/files/_base/thumbnails/thumbnail${String(index + 1).padStart(2, '0')}.png`,
    tracks: [
      {
        description: name,
        is_mandatory: index % 4 === 2,
        rounds: titles.map((title) => ({ name: title, activities: [title] })),
        ...track,
      },
    ],
    members: { 302: { competition_profile: 'gestor' }, 308: {}, ...staffOf(group_ids) },
  }),
);

/**
 * Shared by the two environments below, which list just a manager and no learners. Both hold the
 * same object, so code that adds a member to one of them in place would change the other as well.
 */
const MANAGED: DemoEnvironment['members'] = { 302: { competition_profile: 'gestor' } };

/** An environment with enough tracks for three pages of a list. */
const PROCEDURES: DemoEnvironment = {
  competition_id: 413,
  group_ids: [],
  name: 'Procedimentos de A a Z',
  tracks: QUESTION_TITLES.slice(0, 25).map((title) => ({
    description: title,
    rounds: [{ name: title, activities: [title] }],
  })),
  members: MANAGED,
};

/** An inactive environment, which only administrators can see. */
const LAST_YEAR: DemoEnvironment = {
  competition_id: 414,
  group_ids: [21],
  name: 'Metas do ano passado',
  available: false,
  tracks: [],
  members: MANAGED,
};

/**
 * The environments described above are private to this module and reach the rest of the program
 * through this list, so a new one has to be added here. Ids run from 401 to 414 in this order,
 * followed by the two environments that have modules of their own. Each id has to stay unique,
 * because links refer to environments by it.
 */
export const VELOZ_ENVIRONMENTS = [
  SAFE_DRIVING,
  OPERATION,
  WELCOME,
  ...smallEnvironments,
  PROCEDURES,
  LAST_YEAR,
  SOUTHERN_DELIVERIES,
  ROUTE_MAP,
];
