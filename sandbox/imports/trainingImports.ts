/*
 * Turns spreadsheet rows into activities, alternatives, modules, links, exemptions and scores.
 * These go out as requests through `ask`, except for scores, which use the functions for playing a
 * module: an attempt is handed out, the activity is answered if necessary, and the answer is
 * corrected. Both imports of modules share the columns in `MODULE` and build their form with
 * `moduleIn`. For scores, `fill` prepares template rows in which only the score is left to enter.
 */
import { activityTypeTable } from '../../src/data/activityTypeTable';
import { refuse } from '../kit/refusal';
import { findActivity } from '../world/activities';
import { findPerson } from '../world/people';
import { answerActivity, correctAnswer, handOutAttempt } from '../world/playing';
import { inReach, personInReach } from '../world/reach';
import { findRound } from '../world/rounds';
import { findEnvironment } from '../world/standings';
import { given, importType, isYes, listIn, momentIn } from './importType';
import { personCalled } from './peopleImports';

/**
 * Names that the type column may hold. The check matters because the cell becomes part of the
 * request's path.
 */
const PATHS = Object.values(activityTypeTable).map(({ path }) => path);

export const activities = importType({
  columns: {
    type: 'Tipo*',
    title: 'Nome*',
    statement: 'Enunciado*',
    external_code: 'Código externo',
    alternatives: 'Alternativas (separadas por ;)',
    right: 'Número da alternativa correta',
    feedback_true: 'Feedback de acerto',
    feedback_false: 'Feedback de erro',
    url: 'Endereço',
  },
  save({ type, alternatives, right, ...texts }, { ask }) {
    if (!PATHS.some((path) => path.toLowerCase() === type.toLowerCase())) {
      throw refuse(400, `Não há tipo de atividade com o nome ${type}.`);
    }
    // The sheet numbers alternatives from 1, while `order` starts at 0: with "A;B;C" and "2", B
    // gets order 1 and is correct. Empty parts are dropped before counting, and an empty or
    // unmatched number marks none as correct.
    const choices = listIn(alternatives).map((text, index) => ({
      text,
      order: index,
      is_correct: String(index + 1) === right,
    }));
    return ask(`POST activities/${type}`, { ...given(texts), alternatives: choices });
  },
});

export const alternatives = importType({
  columns: { activity_id: 'ID da atividade*', text: 'Alternativa*', is_correct: 'Correta (S ou N)' },
  save({ activity_id, text, is_correct }, { instance, ask }) {
    const activity = findActivity(instance, activity_id);
    const { path } = activityTypeTable[activity.activity_type.activity_type_id];
    // Puts the new alternative last: orders 0, 1 and 4 give 5. The -1 makes the result 0 if there
    // are none yet.
    const order = Math.max(-1, ...activity.alternatives.map((one) => one.order)) + 1;
    // `isYes` refuses an empty cell, so that case is decided first and means not correct.
    const added = { text, order, is_correct: is_correct !== '' && isYes(is_correct) };
    return ask(`PUT activities/${path}/${activity_id}`, {
      ...activity,
      skills_activities: activity.skill_id ? [{ skill_id: activity.skill_id }] : [],
      alternatives: [...activity.alternatives, added],
    });
  },
});

const MODULE = {
  track_id: 'ID da trilha*',
  name: 'Nome*',
  description: 'Descrição',
  start_date: 'Início (31/12/2026 08:00)',
  end_date: 'Término (31/12/2026 23:59)',
  points: 'Pontos',
};

function moduleIn({ start_date, end_date, points, ...texts }: Record<keyof typeof MODULE, string>) {
  // The negated comparison also catches texts that `Number` turns into NaN, so "abc" and "1,5" are
  // refused like "-1".
  if (points && !(Number(points) >= 0)) throw refuse(400, `${points} não é um número de pontos.`);
  // Empty cells leave no field in the form. Points of "0" are kept, because the text isn't empty.
  // An end date without a time gets 23:59, a start date 00:00.
  return {
    ...given(texts),
    ...given({ start_date: momentIn(start_date) ?? '', end_date: momentIn(end_date, '23:59') ?? '' }),
    ...(points && { points: Number(points) }),
  };
}

export const rounds = importType({
  columns: MODULE,
  save: (row, { ask }) => ask('POST rounds/notRecurrents', moduleIn(row)),
});

export const recurrentRounds = importType({
  columns: MODULE,
  async save(row, { ask }) {
    const form = moduleIn(row);
    // The second request needs the id that the first one returns, so the order is fixed.
    const made = (await ask('POST rounds/notRecurrents', form)) as { round_id: number };
    return ask(`PUT rounds/recurrents/${made.round_id}`, form);
  },
});

/** Import of modules that link to an environment, a track or another module. */
export const roundLinks = importType({
  columns: {
    track_id: 'ID da trilha*',
    name: 'Nome*',
    competition_url_id: 'ID do ambiente de destino*',
    track_url_id: 'ID da trilha de destino',
    round_url_id: 'ID do módulo de destino',
  },
  save({ track_id, name, competition_url_id, track_url_id, round_url_id }, { instance, ask }) {
    const { tracks } = findEnvironment(instance, competition_url_id);
    // The track must belong to the target environment, not just exist somewhere in the instance.
    if (track_url_id && !tracks.some(({ record }) => String(record.track_id) === track_url_id)) {
      throw refuse(400, `Não há trilha com o ID ${track_url_id} no ambiente de destino.`);
    }
    if (round_url_id) findRound(instance, round_url_id);
    // The most specific target decides the type: with a module's id it is "round", even if a track
    // is given too. Empty target cells are left out, because `Number` would turn them into 0.
    return ask('POST roundsLink', {
      ...{ name, track_id: Number(track_id), status: true, visible: true, order: 1, background: '' },
      type: round_url_id ? 'round' : track_url_id ? 'track' : 'competition',
      competition_url_id: Number(competition_url_id),
      ...(track_url_id && { track_url_id: Number(track_url_id) }),
      ...(round_url_id && { round_url_id: Number(round_url_id) }),
    });
  },
});

export const roundActivities = importType({
  columns: { round_id: 'ID do módulo*', activity_id: 'ID da atividade*', weight: 'Peso' },
  save: ({ round_id, activity_id, weight }, { instance, ask }) =>
    // `findRound` makes sure that the cell holds the id of a module, because the id becomes part of an
    // address.
    ask(`POST rounds/notRecurrents/${findRound(instance, round_id).round.round_id}/activities`, {
      activity_id: Number(activity_id),
      ...(weight && { weight: Number(weight) }),
    }),
});

/** Turns "31/12/2026 23:59" into "2026-12-31 23:59:00.000", the format of the exemptions screen. */
const sentMoment = (...asked: Parameters<typeof momentIn>) =>
  momentIn(...asked)?.replace(/^(\d\d)\/(\d\d)\/(\d{4}) (.*)$/, '$3-$2-$1 $4:00.000') ?? null;

export const exemptions = importType({
  columns: {
    login: 'Login*',
    round_id: 'ID do módulo*',
    start_date: 'Início do prazo próprio',
    end_date: 'Término do prazo próprio',
  },
  // An empty date is sent as `null`. The end date "05/01/2026" becomes "2026-01-05 23:59:00.000".
  save: ({ login, round_id, start_date, end_date }, { instance, ask }) =>
    ask('POST users/userDismissalV2', [
      {
        user_id: personCalled(instance, login).user_id,
        round_id: Number(round_id),
        start_date: sentMoment(start_date),
        end_date: sentMoment(end_date, '23:59'),
        delete: false,
      },
    ]),
});

/**
 * Import of scores that people have earned elsewhere. The service stores them like scores that somebody gives
 * by hand.
 */
export const answers = importType({
  columns: {
    login: 'Login*',
    round_id: 'ID do módulo*',
    activity_id: 'ID da atividade*',
    score: 'Nota* (0 a 100)',
  },
  save({ login, round_id, activity_id, score }, { world, instance, person: asking, clock }) {
    const { user_id } = personCalled(instance, login);
    const person = personInReach({ instance, person: asking }, user_id, 'importQueue/all', 'import/all');
    // Accepts a decimal comma: "87,5" becomes 87.5. Below, `answerActivity` gets the fraction
    // 0.875, but `correctAnswer` gets 87.5 itself.
    const share = Number(score.replace(',', '.'));
    if (!(share >= 0 && share <= 100)) throw refuse(400, `${score} não é uma nota de 0 a 100.`);
    const play = { world, instance, person, now: clock.now(), ...findRound(instance, round_id) };
    const attempt = handOutAttempt(play);
    if (!attempt) throw refuse(400, `O módulo ${round_id} não está aberto para ${login}.`);
    // A function, because the search runs again after `answerActivity`. If the attempt already has
    // an answer for the activity, the row goes straight to the correction.
    const find = () => attempt.answers.find((one) => String(one.activity_id) === activity_id);
    if (!find()) answerActivity(play, attempt, Number(activity_id), '', share / 100);
    const answer = find();
    if (!answer) throw refuse(400, `O módulo ${round_id} já terminou para ${login}.`);
    correctAnswer(play, attempt, answer, share);
  },
  fill({ instance, person }, { competitionId, trackId, roundId }) {
    const { members, tracks } = findEnvironment(instance, competitionId);
    const people = members.map(({ user_id }) => findPerson(instance, user_id));
    const modules = tracks
      .filter(({ record }) => !trackId || String(record.track_id) === trackId)
      .flatMap((track) => track.rounds)
      .filter(({ round_id }) => !roundId || String(round_id) === roundId);
    // Combines each person in reach with each activity of the chosen modules: 2 people and 3
    // activities give 6 rows. The rows have no score, so `templateFor` leaves that cell empty.
    return inReach(instance, person, people).flatMap(({ login }) =>
      modules.flatMap(({ round_id, activities: placed }) =>
        placed.map(({ activity_id }) => ({ login, round_id, activity_id })),
      ),
    );
  },
});
