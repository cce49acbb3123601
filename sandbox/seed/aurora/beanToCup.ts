/*
 * Describes one demo environment as data: settings, menus, tracks with their rounds, and members.
 * Rounds name their activities by title, and several take slices of `QUESTION_TITLES`, so
 * reordering that list changes which questions they contain. Tracks and rounds carry no id here,
 * yet links and prerequisites use numbers that match their place: 2010202 is environment 201,
 * track 2, round 2, "Curvas de torra". Inserting or moving a track or round therefore means
 * checking those numbers. Keys in `steps`, `counted` and `members` are ids of people. Weekly
 * rounds start seven days apart: index 25 gives -1, already open, and index 26 gives 6.
 */
import { range } from 'es-toolkit';
import type { DemoEnvironment, DemoRound } from '../environments';
import { menuItem } from '../menus';
import { ROASTERY_SHELVES } from '../shops';
import { QUESTION_TITLES } from './content';
import { MATERIALS } from './materials';

/**
 * Challenge settings shared by the three rounds "Primeiro estalo", "Duelo de aromas" and "Duelo de
 * torradores". They all hold this same object, so a different prize for one of them needs a copy,
 * such as a spread with its own `points`. `as const` keeps `target_audience_id` as the literal
 * 'competicao' instead of widening it to string, which matters wherever the field accepts only
 * certain values. It also makes the fields read-only for the type checker, though nothing freezes
 * the object at run time.
 */
const duel = {
  status: true,
  points: 30,
  target_audience_id: 'competicao',
  is_challenge_required: false,
} as const;
/**
 * Spread into a round, not assigned to a field, because it carries the `attempts` key itself; an
 * `attempts` written after the spread would replace it. "Curvas de torra" and "Simulado de
 * sessenta" use it. The order of the list matters: the first attempt counts in full and the second
 * at 80 percent, so in the "Simulado", worth 600 points, the second try is worth up to 480. A
 * release period of 0 days means no wait between tries. The spread copies only the top level, so
 * both rounds share one array. "Treino do paladar" builds its own five attempts, each at 100
 * percent.
 */
const TWO_TRIES = {
  attempts: [
    { percentage_of_score: 100, release_period_in_days: 0 },
    { percentage_of_score: 80, release_period_in_days: 0 },
  ],
};

/** A module with one question opens each week. 26 of the 40 are already open. */
const weekly: DemoRound[] = QUESTION_TITLES.slice(0, 40).map((title, week) => ({
  name: title,
  activities: [title],
  points: 20,
  open: [(week - 25) * 7 - 1, 120],
}));

/** The roastery's environment. Ana sees a module in every possible state there. */
export const BEAN_TO_CUP: DemoEnvironment = {
  competition_id: 201,
  group_ids: [11, 12],
  name: 'Do grão à xícara',
  description: 'Origem, torra e preparo: tudo o que faz um café Aurora.',
  competition_thumbnail_url: '{origin}/files/aurora/competicoes/do-grao-a-xicara.svg',
  competition_background_url: '{origin}/files/aurora/fundos/serra.svg',
  complementary_materials: MATERIALS,
  switched: {
    show_help: true,
    competition_theme: 'argila',
    enable_competition_menu_management: true,
    enable_group_ranking: true,
    enable_offline_activity: true,
    enable_ranking_group_filter: true,
    enable_best_practices_channel: true,
    enable_upload_image_and_comments_in_blog: true,
  },
  shelves: ROASTERY_SHELVES,
  partners: { giftpremium: { can_transfer_coins: true, min_of_coins_to_be_able_to_transfer: 50 } },
  menu_items: [
    menuItem('top_menu', 'mission', 'Missões', { order: '1' }),
    menuItem('top_menu', 'ranking', 'Ranking', { order: '2' }),
    menuItem('left_menu', 'best_practice_channel', 'Boas práticas', { order: '7' }),
    menuItem('left_menu', 'custom_menu_item_1', 'Receita da semana', {
      order: '9',
      type: 'solid',
      color: '4a1d15',
      colorText: 'fff4ee',
      externalLinkUrl: '{origin}/files/aurora/paginas/receita-da-semana.html',
      openExternalLinkOnNewTab: 'true',
    }),
  ],
  tracks: [
    {
      description: 'Origem e colheita',
      is_mandatory: true,
      enable_track_certificate: true,
      certificate_id: 1,
      steps: { 101: 'Aafc.' },
      rounds: [
        { name: 'Da flor ao fruto', activities: ['Da flor ao fruto', 'Altitude', 'Arábica', 'Peneira 17'] },
        {
          name: 'Terroir da Mantiqueira',
          activities: ['Terroir', 'Altitude', 'Processo natural', 'Rastreabilidade'],
          allow_review_after_finishing_mission: false,
        },
        { name: 'Colheita seletiva', activities: ['Colheita seletiva', 'Fruto verde', 'Rastreabilidade'] },
        {
          name: 'Secagem no terreiro',
          activities: ['Terreiro', 'Umidade', 'Cereja descascado', 'Processo natural'],
        },
        {
          name: 'Cinco perguntas sobre a lavoura',
          description: 'Rápido, antes do turno: cinco perguntas de tipos diferentes.',
          activities: [
            'Altitude',
            'Arábica',
            'Colheita seletiva',
            'Seu café do dia a dia',
            'O que você leva daqui',
          ],
          number_of_coins: '20',
          enable_round_certificate: true,
          certificate_id: 3,
        },
      ],
    },
    {
      description: 'Torra com intenção',
      type_id: 'icons',
      steps: { 101: '..A..A..L', 103: '..a', 105: '..aA' },
      rounds: [
        {
          name: 'O que o calor faz',
          activities: ['O que o calor faz', 'Reação de Maillard', 'Resfriamento', 'Descanso', 'Torra clara'],
          allow_navigation: true,
        },
        {
          name: 'Curvas de torra',
          description: 'Cinco minutos no relógio, como ao lado do torrador.',
          activities: [
            'Curva de torra',
            'Ponto de virada',
            'Tempo de desenvolvimento',
            'Segundo estalo',
            'Perda de peso',
          ],
          limit_time: 300,
          ...TWO_TRIES,
        },
        {
          name: 'Primeiro estalo',
          activities: ['Primeiro estalo', 'Segundo estalo', 'Descanso', 'Resfriamento'],
          challenge: duel,
        },
        {
          name: 'Duelo de aromas',
          activities: ['Torra clara', 'Mesa de prova', 'Reação de Maillard'],
          challenge: duel,
        },
        {
          name: 'Duelo de torradores',
          activities: ['Ponto de virada', 'Curva de torra', 'Válvula'],
          challenge: duel,
        },
        { name: 'Prova na mesa', activities: ['Mesa de prova', 'Diário de prova'] },
        { name: 'Diário do torrador', activities: ['Defeitos na bandeja', 'Um lote que deu errado'] },
        {
          name: 'Sozinho no torrador',
          activities: ['Fogo no torrador', 'Resfriamento', 'Defeitos na bandeja'],
          prerequisite: '2010202',
        },
        { name: 'Embalagem', activities: ['Válvula', 'Descanso'], open: [-60, -10] },
        { name: 'Balanço da safra', activities: ['Perda de peso', 'Umidade'], open: [-90, -20] },
        { name: 'Defeitos da torra', activities: ['Defeitos na bandeja'] },
        { name: 'Blend da casa', activities: ['Torra clara', 'Mesa de prova'], open: [5, 60] },
        {
          name: 'Antes: proteja-se',
          link: { type: 'round', competition_url_id: 203, track_url_id: 20301, round_url_id: 2030101 },
        },
        { name: 'Depois: prepare', link: { type: 'track', competition_url_id: 201, track_url_id: 20103 } },
        { name: 'E atenda bem', link: { type: 'competition', competition_url_id: 202 } },
      ],
    },
    {
      description: 'Preparo no balcão',
      steps: { 101: '...A' },
      rounds: [
        {
          name: 'Moagem certa',
          description: 'Duas leituras curtas.',
          activities: ['Ficha de moagem', 'Mapa das origens'],
        },
        {
          name: 'Espresso perfeito',
          activities: ['Bem-vindo ao balcão', 'Caminho do espresso', 'Ponto do leite', 'Receita da semana'],
        },
        {
          name: 'Leite e arte',
          activities: ['Temperatura do leite', 'Vaporização', 'Aula no balcão-escola'],
        },
        {
          name: 'Filtrados com calma',
          activities: ['Água do coado', 'Proporção', 'Filtro de papel', 'Pré-infusão'],
        },
        {
          name: 'Cinquenta degustações',
          description: 'Prove com cinquenta clientes até o fim do mês.',
          activities: ['Cinquenta degustações'],
          goal: {
            target: 50,
            counted: { 101: 32, 103: 50, 104: 41, 105: 18, 109: 27, 110: 9, 112: 36, 113: 22 },
          },
        },
        { name: 'Conte como foi', activities: ['Como foi para você?'] },
        { name: 'Certificado do balcão', activities: ['Certificado do balcão'] },
        {
          name: 'Um dia no balcão',
          description: 'Assista, pratique e veja como termina.',
          activities: ['Um espresso em meio minuto', 'Cliente com pressa'],
        },
        {
          name: 'Para ver e ouvir',
          activities: [
            'O som do primeiro estalo',
            'Estalos sem pausa',
            'Visita à fazenda',
            'Entrevista com o torrador',
            'Reunião de segunda-feira',
          ],
          allow_navigation: true,
        },
      ],
    },
    {
      description: 'Uma pergunta por semana',
      type_id: 'icons',
      steps: { 101: 'AAaAfAAAaAAAAfAAAaAAAAc' },
      rounds: [
        ...weekly,
        { name: 'Reveja a torra', link: { type: 'track', competition_url_id: 201, track_url_id: 20102 } },
        { name: 'Leve para o balcão', link: { type: 'competition', competition_url_id: 202 } },
      ],
    },
    {
      description: 'Provas da casa',
      steps: { 101: 'a' },
      rounds: [
        { name: 'Aquecimento', activities: QUESTION_TITLES.slice(20, 30), points: 150 },
        {
          name: 'Simulado de sessenta',
          description:
            'Tudo o que a Aurora sabe sobre café, em sessenta perguntas. Pare e volte quando quiser.',
          activities: QUESTION_TITLES,
          points: 600,
          allow_navigation: true,
          ...TWO_TRIES,
        },
        {
          name: 'Prova do mestre de torra',
          activities: QUESTION_TITLES.slice(12, 26),
          points: 300,
          prerequisite: '2010502',
        },
      ],
    },
    {
      description: 'Treino livre',
      steps: {
        101: 'c',
        ...Object.fromEntries(range(103, 117).map((id) => [id, id % 4 ? 't' : 'F'])),
      },
      rounds: [
        {
          name: 'Treino do paladar',
          description: 'Erre à vontade: vale a melhor tentativa.',
          activities: QUESTION_TITLES.slice(0, 5),
          attempts: Array.from({ length: 5 }, () => ({
            percentage_of_score: 100,
            release_period_in_days: 0,
          })),
        },
      ],
    },
  ],
  members: {
    101: {},
    102: { competition_profile: 'gestor' },
    103: {},
    104: {},
    105: { is_initial: true },
    107: { is_first_access: true },
    108: {},
    109: {},
    110: {},
    111: {},
    112: {},
    113: {},
    114: {},
    115: {},
    116: {},
  },
};
