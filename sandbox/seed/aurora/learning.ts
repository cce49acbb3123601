/*
 * Puts together the learning data of the seeded company from a single `now`. `auroraLearning`
 * collects the comment thread, the blog, the board, the messages and the activities with their
 * class times from helpers, adds literal records, and hands everything to `newLearning`. Times
 * that depend on the day are offsets from that one `now`, so the records keep their distances to
 * each other whenever the seed is built. `demoRanking` fills in defaults first and spreads the
 * given fields last, so a ranking states only what differs.
 */
import { addDays, subDays } from 'date-fns';
import type { CustomRankingRecord } from '../../../src/admin/customRankings/customRankings';
import { dateText } from '../../kit/serviceDates';
import { type Learning, newLearning } from '../../world/learning';
import { demoAchievement } from '../achievements';
import { demoThread } from '../comments';
import { demoQuestionGroup } from '../questionGroups';
import { demoSkills } from '../skills';
import { auroraBlog } from './blog';
import { auroraBoard } from './board';
import { AURORA_ACTIVITIES } from './content';
import { auroraMessages } from './messages';
import { attended, withClasses } from './practice';

/**
 * These numbers repeat the `user_id` values in `AURORA_PEOPLE`; nothing links the two, so a
 * changed id has to be changed in both places. This user stands on both sides of the duels:
 * challenger in the first, challenged in the second.
 */
const ANA = 101;
/**
 * His exemption is a window that moves with the seed: `dateText` gets yesterday for the start and
 * the day seven days ahead for the end, so `now` lies inside it.
 */
const DAVI = 103;
/**
 * Recorded next to `ANA` as a participant of the class that is over. `attended` takes the start of
 * that class as the joining time, so both joined 180 minutes before `now`.
 */
const LUCIA = 105;
/**
 * Writes the newest comment of the thread, five hours before `now`. It has neither likes nor
 * answers, so the thread also covers the entry without the optional fields.
 */
const BRUNO = 109;
/**
 * His answer is 47 hours old under a comment that is 50 hours old, which puts it three hours after
 * the comment. An answer needs a smaller `hoursAgo` than what it replies to, or it would predate
 * it.
 */
const TOMAS = 112;
/**
 * Opens the thread and answers in it too, at 50 and 26 hours before `now`, with the other answer
 * in between at 47. The mention in her answer is plain text that spells the full name as in
 * `AURORA_PEOPLE`, so a new name there has to be copied here.
 */
const NARA = 113;

/** Comments on "Bem-vindo ao balcão", the first activity of the module "Espresso perfeito". */
const talk = (now: Date) =>
  demoThread(
    { round_id: 2010302, activity_id: 32_001 },
    1,
    [
      {
        by: NARA,
        text: 'Colei essa lista ao lado da máquina. Em uma semana ninguém mais perguntou de onde vem o café sem ouvir uma história boa.',
        hoursAgo: 50,
        likedBy: [ANA, TOMAS, LUCIA],
        answers: [
          { by: TOMAS, text: 'Posso copiar para a loja do Mercado?', hoursAgo: 47 },
          {
            by: NARA,
            text: '@Tomás Leal claro! Deixei uma impressa no seu armário.',
            hoursAgo: 26,
            likedBy: [TOMAS],
          },
        ],
      },
      { by: BRUNO, text: 'Trinta dias contam da torra ou da chegada na loja?', hoursAgo: 5 },
    ],
    now,
  );

/** A custom ranking that shows all names by default. */
const demoRanking = (
  own: Pick<CustomRankingRecord, 'custom_group_ranking_id' | 'name' | 'ranking_type'> &
    Partial<CustomRankingRecord>,
): CustomRankingRecord => ({
  competition_id: 201,
  status: true,
  order: own.custom_group_ranking_id,
  hide_name_of_participants_in_ranking: true,
  show_name_in_ranking_above_score: -2,
  hide_group_name_in_ranking: true,
  show_group_name_in_ranking_above_score: -2,
  show_score_as_percentage: false,
  display_top_users_on_ranking: null,
  group_ids: [],
  track_ids: [],
  round_ids: [],
  ...own,
});

/** Exemptions, duels, achievements and other learning data of the company. */
export const auroraLearning = (now: Date): Learning => {
  // The comments and their likes are taken from one call, so both describe the same thread at the
  // same `now`.
  const { activity_comments, likes } = talk(now);
  // The blog brings likes of its own. They are renamed because `likes` is already taken in this
  // scope, and are joined with the thread's likes below; `newLearning` gets one list for both, and
  // leaving out either spread would drop those likes.
  const { blog, likes: ofBlog } = auroraBlog(now);
  // Some values come from positions in the lists. The recertifications get ids 1, 2 and 3 in the
  // order of the track ids, and were registered 100 days ago, longer than their period of 90 days.
  // Duels are dated `30 - index * 28` days back: 30 days for the first and 2 for the second; a
  // third would get -26 and lie in the future. `attended` finds its activity by exact title, so
  // renaming that class in only one place makes the seed throw.
  return newLearning({
    activities: withClasses(AURORA_ACTIVITIES, now),
    participants: [ANA, LUCIA].map((user_id) => attended('Bate-papo com o produtor', user_id, now)),
    meeting_accounts: {
      zoom: [{ user_zoom_id: 1, user_zoom: 'aulas@aurora.example' }],
      teams: [
        { user_teams_id: 1, user_teams: 'torra@aurora.example' },
        { user_teams_id: 2, user_teams: 'balcao@aurora.example' },
      ],
    },
    messages: auroraMessages(now),
    board: auroraBoard(now),
    activity_comments,
    likes: [...likes, ...ofBlog],
    blog,
    exemptions: [
      { round_exemption_id: 1, round_id: 2010211, user_id: ANA, start_date: '', end_date: '' },
      {
        round_exemption_id: 2,
        round_id: 2010210,
        user_id: DAVI,
        start_date: dateText(subDays(now, 1)),
        end_date: dateText(addDays(now, 7)),
      },
    ],
    recertifications: [21101, 20601, 21201].map((track_id, index) => ({
      recertification_id: index + 1,
      track_id,
      active_users: true,
      participates_users: true,
      mandatory_users: true,
      expiration_period_certification_in_days: 90,
      avaliable_recertification_period_in_days: 30,
      send_notification_track_completed: true,
      send_notification_track_avaliable: true,
      send_notification_next_expiration: true,
      send_notification_expired_track: true,
      recertification_notification_next_expiration: [{ days: 7 }],
      status: 1,
      registration_date: subDays(now, 100).toISOString(),
    })),
    duels: [
      { challenge_id: 1, round_id: 2010203, challenger_id: ANA, challenged_id: DAVI },
      { challenge_id: 2, round_id: 2010204, challenger_id: LUCIA, challenged_id: ANA },
    ].map((duel, index) => ({ ...duel, registration_date: subDays(now, 30 - index * 28).toISOString() })),
    achievements: [
      demoAchievement(14, 201, {
        name: 'Primeiro gole',
        description: 'Concluiu o primeiro módulo de Do grão à xícara.',
        criteria_id: 'total_rodadas_concluidas',
        value: '1',
      }),
      demoAchievement(15, 202, {
        name: 'Sorriso no balcão',
        description: 'Concluiu dois módulos de Atendimento que acolhe.',
        criteria_id: 'total_rodadas_concluidas',
        value: '2',
      }),
      demoAchievement(1, 201, {
        name: 'Mão na terra',
        description: 'Passou em Cinco perguntas sobre a lavoura.',
        criteria_id: 'rodada_finalizada_pontuacao_estipulada_adquirida',
        round_id: 2010105,
        value: '70',
      }),
      demoAchievement(16, 201, {
        name: 'Sol no terreiro',
        description: 'Passou em Secagem no terreiro. O prêmio veste bem!',
        criteria_id: 'rodada_finalizada_pontuacao_estipulada_adquirida',
        round_id: 2010104,
        value: '70',
        // Ids of a jacket and headphones for the avatar.
        item_ids: [609, 707],
      }),
      demoAchievement(2, 201, {
        name: 'Primeira saca',
        description: 'Concluiu dez módulos de Do grão à xícara.',
        criteria_id: 'total_rodadas_concluidas',
        value: '10',
      }),
      demoAchievement(3, 202, {
        name: 'Casa cheia',
        description: 'Juntou 500 pontos em Atendimento que acolhe.',
        criteria_id: 'total_pontos_adquiridos',
        value: '500',
      }),
    ],
    question_groups: [
      demoQuestionGroup(1, 'Origem', 'Origin', 'Origen'),
      demoQuestionGroup(2, 'Torra', 'Roasting', 'Tueste'),
      demoQuestionGroup(3, 'Preparo', 'Brewing', 'Preparación'),
    ],
    skills: demoSkills(1, [
      [
        'Degustação',
        'Reconhece aroma, corpo e acidez de um café.',
        'Tasting',
        'Tells aroma, body and acidity.',
      ],
      ['Torra', 'Leva cada grão ao ponto certo.', 'Roasting', 'Brings each bean to its point.'],
      ['Preparo', 'Faz um bom café com o que a casa tem.'],
      ['Escuta ativa', 'Entende o que o cliente pede antes de responder.'],
      ['Trabalho seguro', 'Reconhece riscos no galpão e avisa a tempo.'],
    ]),
    custom_group_rankings: [
      demoRanking({
        custom_group_ranking_id: 1,
        name: 'Torrefação e cafeterias',
        ranking_type: 'group',
        group_ids: [{ group_id: 11 }, { group_id: 12 }],
        track_ids: [{ track_id: 20101 }, { track_id: 20102 }],
      }),
      demoRanking({
        custom_group_ranking_id: 2,
        name: 'Gente do balcão',
        ranking_type: 'user',
        track_ids: [{ track_id: 20103 }],
      }),
      demoRanking({
        custom_group_ranking_id: 3,
        name: 'Mestres da torra',
        ranking_type: 'user',
        track_ids: [{ track_id: 20102 }],
        show_name_in_ranking_above_score: 200,
        show_score_as_percentage: true,
      }),
    ],
    acceptance_term: {
      acceptance_term_id: 1,
      acceptance_term_text:
        '<p>Estudo no meu horário de trabalho, respondo com as minhas palavras e respeito os colegas nos comentários.</p>',
      status: true,
      registration_date: now.toISOString(),
      last_update_date: now.toISOString(),
    },
  });
};
