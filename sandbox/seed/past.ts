import { addDays, addHours, addSeconds, clamp, isWeekend, subDays, subHours } from 'date-fns';
import { groupBy, sortBy } from 'es-toolkit';
import { dayText, readDateText } from '../kit/serviceDates';
import { type Activity, findActivity } from '../world/activities';
import type { Play } from '../world/attempts';
import { messageRulesOf } from '../world/colleagueMessages';
import type { Instance } from '../world/instance';
import { accountOf, findPerson } from '../world/people';
import { answerActivity, begin, countTowardsGoal, handOutAttempt } from '../world/playing';
import { activitiesOf } from '../world/randomPicks';
import type { Round, RoundPlace } from '../world/rounds';
import type { World } from '../world/world';
import { writeToColleague } from '../world/writing';
import type { DemoEnvironment, DemoRound, DemoTrack } from './environments';
import { fillForm } from './forms';

/**
 * Progress in a track, keyed by user id, with a letter for each module:
 * `A` all right, `a` mostly right, `f` failed, `c` started, `L` finished late, `t` passed after several
 * failures, `F` failed several times, `.` untouched.
 */
export type Steps = Record<number, string>;

interface Step {
  /** Share of wrong answers. */
  wrong: number;
  /** Share of answered activities. */
  answered?: number;
  isLate?: boolean;
  /** Number of failed attempts before this one. */
  failures?: number;
}

const STEPS: Record<string, Step> = {
  A: { wrong: 0 },
  a: { wrong: 0.16 },
  f: { wrong: 0.7 },
  c: { wrong: 0, answered: 0.5 },
  L: { wrong: 0, isLate: true },
  t: { wrong: 0.16, failures: 4 },
  F: { wrong: 0.7, failures: 4 },
};

const FAILED: Step = { wrong: 1 };

/** Longest time that demo people spend on an activity, in seconds. */
const LONGEST_PAUSE = 120;

const ESSAYS = [
  'O primeiro tinha aroma de caramelo e corpo mais pesado. O segundo era mais ácido, lembrou laranja.',
  'Parei quando percebi que não lembrava do último pedágio. Trinta minutos depois, outra pessoa ao volante.',
  'A curva subiu rápido demais no fim. Da próxima vez tiro calor antes do estalo.',
];

function answerText({ activity_type, alternatives }: Activity, isRight: boolean, dice: number): string {
  const type = activity_type.activity_type_id;
  if (type.startsWith('dissertativa')) return ESSAYS[dice % ESSAYS.length] ?? '';
  const wrong = alternatives.findIndex(({ is_correct }) => !is_correct);
  return alternatives
    .map(({ alternative_id, is_correct }, index) => {
      if (type.startsWith('pesquisa')) return `${alternative_id}=${index === dice % alternatives.length};`;
      if (type === 'verdadeiro_falso') return `${alternative_id}=${is_correct === isRight};`;
      return `${alternative_id}=${isRight ? is_correct : index === wrong};`;
    })
    .join('');
}

const fileFor = ({ accepted_exts }: Activity, dice: number) =>
  accepted_exts.includes('imagem')
    ? `entregas/coracao-${1 + (dice % 3)}.jpg`
    : 'arquivos/ficha-de-moagem.pdf';

/** Time of an attempt. People begin a module every two days, but only within the module's own dates. */
function momentOf(
  { start_date, end_date }: Round,
  { isLate }: Step,
  left: number,
  userId: number,
  now: Date,
) {
  if (isLate) return addDays(readDateText(end_date), 1);
  const wished = addHours(addDays(now, -1 - left * 2), userId % 9);
  const interval = {
    start: addHours(readDateText(start_date), 1),
    end: addHours(readDateText(end_date), -2),
  };
  return clamp(wished, interval);
}

function take(play: Play, { wrong, answered = 1, failures = 0 }: Step) {
  for (let left = failures; left > 0; left--) take({ ...play, now: subHours(play.now, left) }, FAILED);
  const { instance, round, person, now } = play;
  const attempt = handOutAttempt(play);
  if (!attempt || attempt.ended_at) return;
  begin(attempt, now);
  const asked = activitiesOf(round, attempt);
  const count = Math.floor(asked.length * answered);
  const pause = Math.min(LONGEST_PAUSE, round.limit_time ? round.limit_time / (count + 1) : LONGEST_PAUSE);
  for (const [index, { activity_id }] of asked.slice(0, count).entries()) {
    const isRight = (index + person.user_id) % count >= Math.round(wrong * count);
    const activity = findActivity(instance, activity_id);
    const dice = index + person.user_id;
    attempt.seconds[activity_id] = Math.round(pause);
    if (activity.activity_type.activity_type_id.startsWith('upload')) {
      attempt.files[activity_id] =
        `{origin}/files/${instance.customer_id}/atividades/${fileFor(activity, dice)}`;
    }
    const text = activity.form_questions.length
      ? fillForm(attempt, activity, isRight, dice)
      : answerText(activity, isRight, dice);
    answerActivity({ ...play, now: addSeconds(now, pause * (index + 1)) }, attempt, activity_id, text);
  }
}

/**
 * Progress of demo people for whom no progress is written down. Each of them has got to a different point.
 */
function usualSteps(userId: number, count: number): string {
  const done = Math.floor((((userId * 37) % 100) / 160) * count);
  return Array.from({ length: done }, (_, index) => 'AaAaaAfA'[(index + userId) % 8]).join('');
}

/** Something that a demo person did in the past. `redo` creates its data. */
interface Deed {
  at: Date;
  redo: () => void;
}

/**
 * Creates the attempts of all members at a track's modules, with the functions that also handle real
 * requests.
 */
function walk(
  world: World,
  instance: Instance,
  place: Omit<RoundPlace, 'round'>,
  { steps = {}, daysAgo = 0 }: DemoTrack,
  today: Date,
): Deed[] {
  const { environment, track } = place;
  const now = subDays(today, daysAgo);
  const deeds: Deed[] = [];
  for (const { user_id, competition_profile, is_first_access } of environment.members) {
    const isLearner = competition_profile === 'jogador' && !is_first_access;
    const hasCome = accountOf(instance, { user_id }).sign_ins > 0;
    const usual = isLearner ? usualSteps(user_id, track.rounds.length) : '';
    const taken = hasCome ? (steps[user_id] ?? usual) : '';
    for (const [index, round] of track.rounds.entries()) {
      const step = STEPS[taken[index] ?? '.'];
      if (!step || !round.activities.length || round.goal || messageRulesOf(round)) continue;
      const at = momentOf(round, step, taken.length - index, user_id, now);
      const person = findPerson(instance, user_id);
      const play = { ...place, world, instance, round, person, now: at };
      if (at < now) deeds.push({ at, redo: () => take(play, step) });
    }
  }
  return deeds;
}

/** A module's messages between colleagues, one a day up to yesterday. */
function correspond(play: Omit<Play, 'person'>, { messages = [] }: DemoRound): Deed[] {
  const { instance, round, now } = play;
  return messages.map(([from, to, text, scale], index) => {
    const at = subDays(now, messages.length - index);
    const sending = { ...play, person: findPerson(instance, from), now: at };
    const redo = () => {
      const { activity_id } = round.activities[0]!;
      const attempt = handOutAttempt(sending)!;
      writeToColleague(sending, attempt, findPerson(instance, to), { activity_id, text, scale });
    };
    return { at, redo };
  });
}

/** Numbers for an individual goal, as another system would have reported them yesterday. */
function count(play: Omit<Play, 'person'>, { goal }: DemoRound): Deed[] {
  const at = subDays(play.now, 1);
  return Object.entries(goal?.counted ?? {}).map(([userId, counted]) => {
    const own = { ...play, person: findPerson(play.instance, userId), now: at };
    return { at, redo: () => countTowardsGoal(own, handOutAttempt(own)!, counted) };
  });
}

const DAYS_REMEMBERED = 120;

/**
 * Creates people's sign-ins: one for each attempt, and more on other days. Their number grows over time and
 * is low at weekends.
 */
function comeIn(instance: Instance, now: Date) {
  const people = instance.accounts.filter(({ sign_ins }) => sign_ins > 0);
  const days = Array.from({ length: DAYS_REMEMBERED }, (_, index) => subDays(now, DAYS_REMEMBERED - index));
  const visits = days.flatMap((day, index) => {
    const oneIn = (isWeekend(day) ? 9 : 5) - Math.floor((3 * index) / DAYS_REMEMBERED);
    return people
      .filter(({ user_id }) => (user_id * 31 + index * 17) % oneIn === 0)
      .map(({ user_id }) => ({ user_id, day: dayText(day), dice: user_id + (index % 2) }));
  });
  const plays = instance.attempts.flatMap(({ user_id, started_at }) =>
    started_at ? { user_id, day: dayText(started_at), dice: user_id } : [],
  );
  const accesses = [...visits, ...plays].map(({ dice, ...access }) => ({
    ...access,
    device: (['computer', 'mobile', 'computer', 'app', 'mobile'] as const)[dice % 5]!,
  }));
  const same = groupBy(accesses, ({ user_id, day, device }) => `${day} ${user_id} ${device}`);
  instance.accesses = sortBy(
    Object.values(same).map((ofDay) => ({ ...ofDay[0]!, count: ofDay.length })),
    ['day'],
  );
}

export function liveThrough(world: World, instance: Instance, demos: DemoEnvironment[], now: Date) {
  const balances = instance.accounts.map(({ coins }) => coins);
  const deeds: Deed[] = [];
  for (const demo of demos) {
    const environment = instance.environments.find(
      ({ record }) => record.competition_id === demo.competition_id,
    )!;
    for (const [index, demoTrack] of demo.tracks.entries()) {
      const track = environment.tracks[index]!;
      deeds.push(...walk(world, instance, { environment, track }, demoTrack, now));
      for (const [place, round] of demoTrack.rounds.entries()) {
        const play = { world, instance, environment, track, round: track.rounds[place]!, now };
        deeds.push(...correspond(play, round), ...count(play, round));
      }
    }
  }
  // Redo everything in the order of time, because achievements depend on what people have done before.
  for (const { redo } of sortBy(deeds, ['at'])) redo();
  world.mails = [];
  // Attempts have earned coins. Restore the balances of the demo data.
  for (const [index, account] of instance.accounts.entries()) account.coins = balances[index]!;
  comeIn(instance, now);
  for (const { user_achievements } of instance.achievements) {
    for (const held of user_achievements) held.is_announced = true;
  }
}
