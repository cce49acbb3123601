/*
 * Computes the figures of the analytics charts from sign-ins and from learners' progress in
 * modules. A request's `ChartCall` goes to the function that `CHARTS` holds under the chart's
 * name, and the rows come back for the response field named beside it. `workedOn`, `triesOf`,
 * `missed` and `planned` choose the modules or attempts to count, and the tables behind the charts
 * share them. Charts over time then group their rows with `periodOf`.
 */
import { groupBy, orderBy, sumBy } from 'es-toolkit';
import { dayText } from '../kit/serviceDates';
import type { ReportCall, ReportRow } from '../reports/reportCall';
import {
  accessesIn,
  type Doing,
  dayOf,
  doingsIn,
  isCountedIn,
  isExempted,
  isPlannedIn,
  isWithin,
  peopleMeant,
  type Scope,
} from '../world/counting';
import { renewalOf } from '../world/renewals';
import { timeOf } from '../world/rounds';
import { periodOf } from './periods';

/**
 * Narrows the scope of a report call to `Scope` and adds the length of the periods. A frequency
 * other than "w" or "m" gives daily figures.
 */
export interface ChartCall extends Omit<ReportCall, 'scope'> {
  scope: Scope;
  /** "d" for days, "w" for weeks, "m" for months. */
  frequency: string;
}

/** Number of rows in the charts of the most active people and the most used environments. */
const LEADERS = 10;

/**
 * Rounds to two decimals by scaling before the division: 1 of 3 becomes 3333 and then 33.33. An
 * empty whole gives 0 instead of NaN.
 */
export const percentOf = (part: number, whole: number) =>
  whole ? Math.round((10_000 * part) / whole) / 100 : 0;

/** Modules with attempts on the chosen days. */
export const workedOn = ({ instance, scope, now }: ChartCall) =>
  doingsIn(instance, { ...scope, isBegun: true }, now);

/**
 * Gives one entry per attempt, each with the data of its module and person, so a module with three
 * attempts appears three times. Count distinct ids where people or modules are meant.
 */
export const triesOf = (call: ChartCall) =>
  workedOn(call).flatMap(({ tries, ...doing }) => tries.map((attempt) => ({ ...doing, attempt })));

/**
 * Modules that the learner has not begun, although they ended on the chosen days. Modules that the learner
 * has to repeat end when the repetition is due.
 */
export const missed = ({ instance, scope, now }: ChartCall) =>
  doingsIn(instance, { ...scope, from: undefined, to: undefined }, now)
    .filter(isCountedIn(scope))
    .flatMap((doing) => {
      // The chosen days were removed from the scope above because they have to be compared with
      // the deadline here, not with attempts that don't exist.
      const { round, person } = doing;
      // A due repetition takes precedence over the module's own dates, which may have passed long
      // before.
      const renewal = renewalOf(instance, round.track_id, person.user_id);
      const end = renewal ? new Date(renewal.due_at) : timeOf(instance, round, person.user_id, now)?.end;
      // Modules without an end can't be missed, and an end in the future still leaves time to
      // begin. With today at 2 March and February chosen, an end on 20 February counts, while 10
      // March and 20 January don't.
      if (doing.status !== 'nao_iniciado' || !end || end > now || !isWithin(scope, dayText(end))) return [];
      return [{ ...doing, end }];
    });

/**
 * Each learner's progress in the modules that had started by the last chosen day. Leaves out modules from
 * which the person is exempted.
 */
export const planned = ({ instance, scope, now }: ChartCall) =>
  doingsIn(instance, { ...scope, from: undefined }, now)
    .filter(isPlannedIn(instance, scope, now))
    .filter((doing) => !isExempted(doing));

interface OnDay {
  user_id: number;
  day: string;
}

/** Number of different people in each period, and in all periods together. */
function peopleByPeriod(rows: OnDay[], frequency: string, [dayField, countField]: [string, string]) {
  // Counts people, not rows, so several visits in one period count once. If one person comes in
  // two weeks and another only in the second, the weeks show 1 and 2, but `UniqueUsers` is 2 in
  // both rows.
  const count = (some: OnDay[]) => new Set(some.map(({ user_id }) => user_id)).size;
  const periods = Object.entries(groupBy(rows, ({ day }) => periodOf(day, frequency)));
  // The keys are dates written year first, so their order as text is their order in time. Periods
  // without rows are absent, and without any rows the chart is empty.
  return orderBy(periods, [([day]) => day], ['asc']).map(([day, within]) => ({
    [dayField]: day,
    [countField]: count(within),
    UniqueUsers: count(rows),
  }));
}

type Outcome = 'Approved' | 'Failed' | 'InProgress' | 'OutDeadline' | 'NotStarted';

/**
 * The `Record` type makes the compiler demand an outcome for each status, so a new status can't
 * drop out of the totals unnoticed.
 */
const OUTCOMES: Record<Doing['status'], Outcome> = {
  aprovado: 'Approved',
  reprovado: 'Failed',
  em_andamento: 'InProgress',
  aguardando_correcao: 'InProgress',
  realizado_fora_prazo: 'OutDeadline',
  nao_iniciado: 'NotStarted',
  // Exempted people are only in this chart if they had begun the module, so it counts them as in progress.
  dispensado: 'InProgress',
};

/**
 * Counts each module once per person, however many attempts it took. Modules with attempts fall on
 * the day of the last attempt, missed ones on the day of their deadline.
 */
function performance(call: ChartCall): ReportRow[] {
  // A module due for repetition can have old attempts and still be "nao_iniciado". Dropping that
  // status from the first list keeps it from counting twice. `workedOn` asks for begun modules,
  // which is why the last attempt is taken to exist.
  const rows = [
    // `missed` has the modules whose repetition is overdue.
    ...workedOn(call)
      .filter(({ status }) => status !== 'nao_iniciado')
      .map(({ status, tries }) => ({ day: dayOf(tries.at(-1)!), outcome: OUTCOMES[status] })),
    ...missed(call).map(({ end }) => ({ day: dayText(end), outcome: 'NotStarted' as const })),
  ];
  // A row has exactly one outcome, so the five counts add up to `all`.
  const countsOf = (some: typeof rows) => {
    const count = (outcome: Outcome) => some.filter((row) => row.outcome === outcome).length;
    return {
      all: some.length,
      approved: count('Approved'),
      failed: count('Failed'),
      running: count('InProgress'),
      late: count('OutDeadline'),
      untouched: count('NotStarted'),
    };
  };
  // Computed once over all periods and repeated in each row, so a reader can take the overall
  // figures from any of them.
  const total = countsOf(rows);
  const periods = Object.entries(groupBy(rows, ({ day }) => periodOf(day, call.frequency)));
  return orderBy(periods, [([day]) => day], ['asc']).map(([AttemptDate, within]) => {
    const counts = countsOf(within);
    return {
      AttemptDate,
      Total: counts.all,
      TotalApproved: counts.approved,
      TotalFailed: counts.failed,
      TotalInProgress: counts.running,
      TotalOutDeadline: counts.late,
      TotalNotStarted: counts.untouched,
      TotalSum: total.all,
      TotalSumApproved: total.approved,
      TotalSumFailed: total.failed,
      TotalSumInProgress: total.running,
      TotalSumOutsideDeadline: total.late,
      TotalSumNotStarted: total.untouched,
    };
  });
}

function hoursTrained({ instance, scope, now }: ChartCall): ReportRow[] {
  // Doesn't ask for begun modules as `workedOn` does, so people without training time can lower
  // the average.
  const doings = doingsIn(instance, scope, now);
  const secondsOf = (some: Doing[]) => sumBy(some, ({ seconds }) => seconds);
  // Adds up the seconds per id and returns the largest part. Grouping by id and not by name keeps
  // people with the same name apart.
  const most = (nameOf: (doing: Doing) => string, idOf: (doing: Doing) => number) => {
    const parts = Object.values(groupBy(doings, idOf)).map((part) => ({
      name: nameOf(part[0]!),
      seconds: secondsOf(part),
    }));
    const [first] = orderBy(parts, ['seconds'], ['desc']);
    // Without records, or if nobody spent any time, the name stays empty so that no one is shown
    // as the leader with 0 seconds.
    return first?.seconds ? first : { name: '', seconds: 0 };
  };
  const person = most(
    (doing) => doing.person.name,
    (doing) => doing.person.user_id,
  );
  const environment = most(
    (doing) => doing.environment.record.name,
    (doing) => doing.environment.record.competition_id,
  );
  // Each person counts once whatever the number of modules: 7200, 3600 and 0 seconds for three
  // people give an average of 3600.
  const people = new Set(doings.map((doing) => doing.person.user_id)).size;
  return [
    {
      TotalAccessSeconds: secondsOf(doings),
      PersonSecondsAverage: people ? Math.round(secondsOf(doings) / people) : 0,
      UserTotalAccessSeconds: person.seconds,
      UserName: person.name,
      CompetitionTotalAccessSeconds: environment.seconds,
      CompetitionName: environment.name,
    },
  ];
}

type Try = ReturnType<typeof triesOf>[number];

/** Rows for the people or environments with the most attempts. `idOf` returns the id by which to count. */
function leaders(
  call: ChartCall,
  idOf: (one: Try) => number,
  read: (one: Try, tries: number, approved: number) => ReportRow,
): ReportRow[] {
  // Groups are never empty, so the first attempt can supply the name. Groups with equally many
  // attempts keep the ascending order of their ids, and that decides who gets the last of the ten
  // places.
  const parts = Object.values(groupBy(triesOf(call), idOf));
  return orderBy(parts, [(part) => part.length], ['desc'])
    .slice(0, LEADERS)
    .map((part) => read(part[0]!, part.length, part.filter(({ attempt }) => attempt.is_approved).length));
}

function devices({ instance, scope }: ChartCall): ReportRow[] {
  const accesses = accessesIn(instance, scope);
  // Sums the `count` of the matching records; without a device it sums them all.
  const countOf = (device?: string) =>
    sumBy(
      accesses.filter((access) => !device || access.device === device),
      ({ count }) => count,
    );
  // The first entry is undefined and so gives the total. The cast is needed because `map` returns
  // a plain array, whose length TypeScript doesn't track.
  const [all, computer, mobile, app] = [undefined, 'computer', 'mobile', 'app'].map(countOf) as [
    number,
    number,
    number,
    number,
  ];
  // Shares refer to all accesses: 6 by computer, 3 by mobile and 1 by app give 60, 30 and 10.
  return [
    {
      TotalComputer: computer,
      TotalMobile: mobile,
      TotalApp: app,
      ComputerPercentage: percentOf(computer, all),
      MobilePercentage: percentOf(mobile, all),
      AppPercentage: percentOf(app, all),
    },
  ];
}

/** Charts by name, each with its field in the response and the function that creates its rows. */
export const CHARTS: Record<string, [member: string, rows: (call: ChartCall) => ReportRow[]]> = {
  access: [
    'Access',
    ({ instance, scope, frequency }) =>
      peopleByPeriod(accessesIn(instance, scope), frequency, ['DateAccessActivities', 'TotalAccess']),
  ],
  participation: [
    'Participation',
    (call) => {
      // An attempt counts on the day that `dayOf` gives for it, as in the table behind this chart.
      const rows = triesOf(call).map(({ attempt }) => ({ user_id: attempt.user_id, day: dayOf(attempt) }));
      return peopleByPeriod(rows, call.frequency, ['DataLog', 'TotalLog']);
    },
  ],
  performance: ['Performance', performance],
  engagement: [
    'Engagement',
    ({ instance, scope }) => {
      // Includes people who never came, so this is the base of the percentage: 2 visitors of 3
      // people give 66.67, shown as 67.
      const registered = peopleMeant(instance, scope).length;
      const came = new Set(accessesIn(instance, scope).map(({ user_id }) => user_id)).size;
      return [
        {
          Percentage: Math.round(percentOf(came, registered)),
          TotalRegisteredUsers: registered,
          TotalHits: came,
        },
      ];
    },
  ],
  hoursTrained: ['HoursTrained', hoursTrained],
  moreAccess: [
    'MoreAccess',
    (call) =>
      leaders(
        call,
        ({ environment }) => environment.record.competition_id,
        ({ environment }, tries, approved) => ({
          CompetitionName: environment.record.name,
          TotalCompetitionAttempts: tries,
          TotalApprovedCompetitionAttempts: approved,
        }),
      ),
  ],
  usersEngagement: [
    'UsersEngagement',
    (call) =>
      leaders(
        call,
        ({ person }) => person.user_id,
        ({ person }, tries, approved) => ({
          UserName: person.name,
          TotalAttempts: tries,
          TotalApprovedAttempts: approved,
        }),
      ),
  ],
  device: ['Device', devices],
  roundsEngagement: [
    'RoundsEngagement',
    (call) => {
      // Only an end date matters here, so `TotalApproved` also contains modules that were finished
      // without passing. Whatever has no end is pending, and the two always add up to
      // `TotalPlanned`.
      const modules = planned(call);
      const done = modules.filter(({ ended_at }) => ended_at).length;
      return [
        {
          TotalPlanned: modules.length,
          TotalApproved: done,
          TotalPending: modules.length - done,
          PercentagePending: percentOf(modules.length - done, modules.length),
          PercentageCompleted: percentOf(done, modules.length),
        },
      ];
    },
  ],
};
