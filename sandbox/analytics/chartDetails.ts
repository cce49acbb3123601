/*
 * Builds the tables that list the people, environments or modules behind each chart. Tables about
 * sign-ins start from `visitors`, which joins the people meant with their accesses, and tables
 * about attempts from `triesBy`. The others use the module lists that the charts also use, so that
 * a table and its chart agree. Column names are the Portuguese headings that users read.
 */
import { groupBy, maxBy, sumBy } from 'es-toolkit';
import { MAX_TAKE } from '../../src/data/listConstants';
import { dateText } from '../kit/serviceDates';
import { ownModules, placeOf, whoIs } from '../reports/learningReports';
import { dateOrNothing, hoursOf, type ReportRow, STATUS_NAMES, yesOrNo } from '../reports/reportCall';
import { accessesIn, dayOf, peopleMeant } from '../world/counting';
import { presentPeople } from '../world/people';
import { type ChartCall, missed, planned, triesOf, workedOn } from './charts';

/** Turns "2026-03-02" into "02/03/2026". */
const dayInWords = (day: string) => day.split('-').reverse().join('/');

/** People with the number of their sign-ins and the day of the last one. */
function visitors({ instance, scope }: ChartCall) {
  // Grouping first lets each person be looked up by id. People without accesses get an empty list
  // below and stay in the result.
  const accesses = groupBy(accessesIn(instance, scope), ({ user_id }) => user_id);
  return peopleMeant(instance, scope).map((person) => {
    const own = accesses[person.user_id] ?? [];
    // Without a device, all accesses count. An access record carries its own `count`, so the
    // records have to be summed and not merely counted.
    const countOf = (device?: string) =>
      sumBy(
        own.filter((access) => !device || access.device === device),
        ({ count }) => count,
      );
    // Days are written year first, so sorting them as text puts the latest at the end. `last` is
    // undefined for a person without accesses, and the tables use that to tell who came.
    return {
      person,
      countOf,
      last: own
        .map(({ day }) => day)
        .sort()
        .at(-1),
    };
  });
}

/** Attempts grouped by person or environment. */
const triesBy = (call: ChartCall, idOf: (one: ReturnType<typeof triesOf>[number]) => number) =>
  Object.values(groupBy(triesOf(call), idOf)).map((tries) => ({
    ...tries[0]!,
    tries,
    approved: tries.filter(({ attempt }) => attempt.is_approved).length,
  }));

/** Rows behind each chart, keyed like `CHARTS`. Lists of modules have at most `MAX_TAKE` rows. */
export const CHART_DETAILS: Record<string, (call: ChartCall) => ReportRow[]> = {
  // Leaves out people who never signed in, so that the number of rows equals the chart's
  // `UniqueUsers`.
  access: (call) =>
    visitors(call)
      .filter(({ last }) => last)
      .map(({ person, countOf, last }) => ({
        ...whoIs({ person }),
        Acessos: countOf(),
        'Último acesso': dayInWords(last!),
      })),
  // Three attempts at one module count as one module and three attempts. An attempt that is still
  // running has no end, so its start decides which participation was the last.
  participation: (call) =>
    triesBy(call, ({ person }) => person.user_id).map(({ person, tries }) => ({
      ...whoIs({ person }),
      Módulos: new Set(tries.map(({ round }) => round.round_id)).size,
      Tentativas: tries.length,
      'Última participação': dayInWords(
        dayOf(maxBy(tries, ({ attempt }) => Date.parse(attempt.ended_at ?? attempt.started_at!))!.attempt),
      ),
    })),
  // When no people are chosen, the scope is filled with everybody present before it goes to
  // `ownModules`.
  performance: (call) =>
    ownModules({
      ...call,
      scope: { ...call.scope, people: call.scope.people ?? presentPeople(call.instance) },
    }),
  // Unlike the table for access, this one keeps people without sign-ins, because the chart
  // compares visitors with all registered people.
  engagement: (call) =>
    visitors(call).map(({ person, countOf, last }) => ({
      ...whoIs({ person }),
      Acessou: yesOrNo(last !== undefined),
      Acessos: countOf(),
    })),
  // `workedOn` gives one record per person and module, so the length of a group is the number of
  // modules.
  hoursTrained: (call) =>
    Object.values(groupBy(workedOn(call), ({ person }) => person.user_id)).map((modules) => ({
      ...whoIs(modules[0]!),
      Módulos: modules.length,
      'Horas de treinamento': hoursOf(sumBy(modules, ({ seconds }) => seconds)),
    })),
  // Lists all environments with attempts, in ascending order of id because integer keys of an
  // object come out sorted. The chart sorts by attempts and stops after ten.
  moreAccess: (call) =>
    triesBy(call, ({ environment }) => environment.record.competition_id).map(
      ({ environment, tries, approved }) => ({
        Ambiente: environment.record.name,
        Pessoas: new Set(tries.map(({ person }) => person.user_id)).size,
        Tentativas: tries.length,
        Aprovadas: approved,
      }),
    ),
  usersEngagement: (call) =>
    triesBy(call, ({ person }) => person.user_id).map(({ person, tries, approved }) => ({
      ...whoIs({ person }),
      Tentativas: tries.length,
      Aprovadas: approved,
    })),
  // Somebody who used only a computer gets 0 in the other two columns.
  device: (call) =>
    visitors(call)
      .filter(({ last }) => last)
      .map(({ person, countOf }) => ({
        ...whoIs({ person }),
        Computador: countOf('computer'),
        Celular: countOf('mobile'),
        Aplicativo: countOf('app'),
      })),
  // The chart counts all planned modules, so its total can be higher than the number of rows here.
  roundsEngagement: (call) =>
    planned(call)
      .slice(0, MAX_TAKE)
      .map((doing) => ({
        ...whoIs(doing),
        ...placeOf(doing),
        Módulo: doing.round.name,
        Status: STATUS_NAMES[doing.status],
        Conclusão: dateOrNothing(doing.ended_at),
      })),
};

/** Modules that ended before the person had begun them. */
export const modulesMissed = (call: ChartCall): ReportRow[] =>
  missed(call)
    .slice(0, MAX_TAKE)
    .map((doing) => ({
      ...whoIs(doing),
      ...placeOf(doing),
      Módulo: doing.round.name,
      Prazo: dateText(doing.end),
    }));
