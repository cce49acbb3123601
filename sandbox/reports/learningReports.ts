/*
 * Builds the rows of reports about learning, from single answers up to whole environments. Most
 * reports start from doings, which pairs a person with a module and the attempts at it, and then
 * filter, group or add up these entries. Others start from the people in the scope, or from
 * completions and certificates. The scope already holds only people whom the asking person may
 * see, so a report has to draw its people from there. whoIs and placeOf supply the columns that
 * many reports share, and the row keys become the column titles.
 */
import { groupBy, orderBy, sumBy } from 'es-toolkit';
import { dateText } from '../kit/serviceDates';
import { type Activity, findActivity } from '../world/activities';
import type { Answer, Attempt } from '../world/attempts';
import { messagesOf } from '../world/colleagueMessages';
import { countedCompletion } from '../world/completions';
import {
  type Doing,
  dayOf,
  doingsIn,
  isCountedIn,
  isExempted,
  isPlannedIn,
  type Scope,
  turnsIn,
} from '../world/counting';
import { memberOf } from '../world/environments';
import { writtenForm } from '../world/forms';
import { chosenIn } from '../world/marking';
import { accountOf, findPerson } from '../world/people';
import { completionsToRepeat, trackOf } from '../world/recertifications';
import { countDone, resultsIn } from '../world/results';
import { isSpared } from '../world/rounds';
import { positionsIn } from '../world/standings';
import { certificatesOf } from '../world/userCertificates';
import {
  dateOrNothing,
  hoursOf,
  namesOfGroups,
  type ReportCall,
  type ReportRow,
  STATUS_NAMES,
} from './reportCall';

/**
 * No chosen environments means that each one is wanted. The scope keeps ids as text, so the number
 * 201 is compared as '201'.
 */
const isAskedFor = ({ competitionIds }: Scope, id: number) =>
  !competitionIds?.length || competitionIds.includes(String(id));

const doings = ({ instance, scope, now }: ReportCall) => doingsIn(instance, scope, now);

/**
 * People's progress by module. Leaves out modules that a person hasn't begun, unless a filter includes them
 * for everybody or for people who have never signed in.
 */
function asked(call: ReportCall): Doing[] {
  // Only the value 1 switches a filter on; a missing filter or 0 leaves it off.
  const isOn = (name: string) => call.filters.get(name) === '1';
  const isAsked = isOn('userDidNotAccessActivity') || isOn('showUserDidNotAccessActivity');
  const showsUnseen = isOn('showUsersWhoHaveNeverAccessed');
  return doings(call).filter(
    ({ tries, person }) =>
      isAsked || tries.length > 0 || (showsUnseen && !accountOf(call.instance, person).sign_ins),
  );
}

/**
 * Needs just an environment and a track, so reports on repetitions and certificates can use it
 * without having a full Doing.
 */
export const placeOf = ({ environment, track }: Pick<Doing, 'environment' | 'track'>) => ({
  Ambiente: environment.record.name,
  Trilha: track.record.description,
});

export const whoIs = ({ person }: Pick<Doing, 'person'>) => ({
  Usuário: person.name,
  Login: person.login,
  Grupos: namesOfGroups(person.groups),
});

/**
 * Ignores spared modules, unlike isDoneFor below, which counts them as done.
 */
const isDone = ({ ended_at }: Doing) => ended_at !== null;

/** People's modules in the tracks that they take now. */
export const ownModules = (call: ReportCall): ReportRow[] =>
  asked(call).map((doing) => ({
    ...whoIs(doing),
    ...placeOf(doing),
    Módulo: doing.round.name,
    Status: STATUS_NAMES[doing.status],
    'Nota (%)': doing.turn.at(-1)?.score ?? null,
    Pontos: doing.points,
    Tentativas: doing.turn.length,
    'Horas de treinamento': hoursOf(doing.seconds),
    Início: dateOrNothing(doing.turn[0]?.started_at),
    Conclusão: dateOrNothing(doing.ended_at),
  }));

/**
 * Runs the same report with former tracks included. It copies the call and the scope, so the
 * caller's scope stays as it was.
 */
export const progressByModule = (call: ReportCall): ReportRow[] =>
  ownModules({ ...call, scope: { ...call.scope, hasFormerTracks: true } });

/** Returns a function that tells whether a module counts as done in reports by track. */
const isDoneFor =
  ({ instance }: ReportCall) =>
  ({ ended_at, round, person }: Doing) =>
    ended_at !== null || isSpared(instance, round, person.user_id);

/** Returns a list of visible modules for each track of each person. */
const byTrack = (call: ReportCall) =>
  Object.values(
    groupBy(
      doings(call).filter(({ round }) => round.visible),
      ({ person, track }) => `${track.record.track_id} ${person.user_id}`,
    ),
  );

/**
 * One row for each person and track. A group exists only if it has a module, so the first entry is
 * there to read and the division can't be by zero. With 2 of 3 visible modules done, the progress
 * is 67.
 */
export const progressByTrack = (call: ReportCall): ReportRow[] =>
  byTrack(call).map((modules) => {
    const done = modules.filter(isDoneFor(call)).length;
    return {
      ...whoIs(modules[0]!),
      ...placeOf(modules[0]!),
      Módulos: modules.length,
      Concluídos: done,
      'Progresso (%)': Math.round((100 * done) / modules.length),
      Pontos: sumBy(modules, ({ points }) => points),
    };
  });

/**
 * Keys are text because the stored origin is converted to a string before the lookup.
 */
const ORIGINS: Record<string, string> = {
  '1': 'Manual',
  '2': 'Público-alvo',
  '3': 'Integração automática',
  '4': 'Importação',
};

/**
 * Uses the same groups as progressByTrack, then drops those without a counted completion. A track
 * without visible modules for a person therefore gives no row, even if it was completed.
 */
export const finishedTracks = (call: ReportCall): ReportRow[] =>
  byTrack(call).flatMap((modules) => {
    // The modules of a group share the person and the track, so the first one can speak for them.
    const { person, profile, track } = modules[0]!;
    const completion = countedCompletion(call.instance, track, person.user_id, call.now);
    if (!completion) return [];
    // These fields of the person serve as a fallback: where the profile has its own change date or
    // author, the profile's value is used.
    const { created_by, updated_by, registration_date, last_update_date } = person;
    // Searches the whole instance and not the scope, since whoever created a person may be outside
    // the report. Ids are compared as text, so 7 matches '7'. A missing id matches nobody and
    // gives null.
    const nameOf = (id: string | number | null | undefined) =>
      call.instance.people.find(({ user_id }) => String(user_id) === String(id))?.name ?? null;
    // A missing or unknown origin is reported as Manual. The same value fills both origin columns.
    const origin = ORIGINS[String(profile?.last_update_origin)] ?? ORIGINS['1']!;
    return {
      ...whoIs(modules[0]!),
      ...placeOf(modules[0]!),
      DataConclusao: dateText(completion.completed_at),
      Pontos: sumBy(modules, ({ points }) => points),
      OrigemCadastroParticipante: origin,
      UsuarioCriacaoID: created_by ?? null,
      UsuarioCriacaoNome: nameOf(created_by),
      DataCriacao: dateOrNothing(registration_date),
      OrigemUltimaAtualizacaoParticipante: origin,
      UsuarioUltimaAtualizacaoID: profile?.updated_by ?? updated_by ?? null,
      UsuarioUltimaAtualizacaoNome: nameOf(profile?.updated_by ?? updated_by),
      DataUltimaAtualizacao: dateOrNothing(profile?.last_update_date ?? last_update_date),
    };
  });

/**
 * Makes an answer readable. Forms are written out from the whole attempt. For choices, the stored
 * text holds ids, so 12=false;112=true becomes the text of choice 112. If no choice is recognised,
 * as with free text, the stored text is shown unchanged.
 */
function writtenAnswer(attempt: Attempt, activity: Activity, { text }: Answer): string {
  if (activity.form_questions.length) return writtenForm(attempt, activity);
  const chosen = chosenIn(text, activity).map((choice) => choice.text);
  return chosen.length ? chosen.join('; ') : text;
}

export const answersOfPeople = (call: ReportCall): ReportRow[] => {
  // A missing type and 0 both mean answers of each type. The attempt number in the rows counts
  // from 1 through the person's tries at that module.
  const type = call.filters.get('activityType');
  return asked(call).flatMap((doing) =>
    doing.tries.flatMap((attempt, index) =>
      attempt.answers.flatMap((answer) => {
        const activity = findActivity(call.instance, answer.activity_id);
        const { activity_type_id } = activity.activity_type;
        if (type && type !== '0' && type !== activity_type_id) return [];
        return {
          ...whoIs(doing),
          ...placeOf(doing),
          Módulo: doing.round.name,
          Atividade: activity.title,
          Tipo: activity_type_id,
          Tentativa: index + 1,
          Resposta: writtenAnswer(attempt, activity, answer),
          'Acerto (%)': answer.share === null ? null : Math.round(answer.share * 100),
          Data: dateOrNothing(answer.answered_at),
        };
      }),
    ),
  );
};

export const rankingByEnvironment = ({ instance, scope, now }: ReportCall): ReportRow[] =>
  instance.environments
    .filter(({ record }) => isAskedFor(scope, record.competition_id))
    .flatMap((environment) => {
      // The points follow the report's filters through turnsIn, so a report limited to some dates
      // can show fewer points than the ranking itself.
      const results = resultsIn(instance, environment, { turnOf: turnsIn(instance, scope, now) });
      // Positions among all learners, not only those in the report.
      const positions = positionsIn(instance, environment, now);
      const members = scope.people.filter((person) => memberOf(environment, person));
      const rows = members.map((person) => {
        // Relies on resultsIn having an entry for each member, including those without attempts.
        const result = results.get(person.user_id)!;
        return {
          Ambiente: environment.record.name,
          Posição: positions.get(person.user_id) ?? null,
          ...whoIs({ person }),
          Pontos: result.score,
          'Módulos concluídos': countDone(result),
          Moedas: accountOf(instance, person).coins,
        };
      });
      // Sorted by the filtered points first. Since positions ignore the filters, they needn't rise
      // from row to row; they only settle ties in points.
      return orderBy(rows, ['Pontos', 'Posição'], ['desc', 'asc']);
    });

export const progressByMonth = (call: ReportCall): ReportRow[] => {
  // Repeats an attempt for each group of its person. Somebody in two groups counts in both, so the
  // rows may add up to more than the real total, and people without a group don't appear. The
  // month is the start of the day: 2026-03-02 gives 2026-03.
  const tries = doings(call).flatMap(({ person, tries }) =>
    tries.flatMap((attempt) =>
      person.groups.map(({ description }) => ({ description, attempt, month: dayOf(attempt).slice(0, 7) })),
    ),
  );
  // Sorting has to come before grouping, because the groups keep the order in which their first
  // entries appear, and that becomes the order of the rows.
  const months = groupBy(
    orderBy(tries, ['month', 'description'], ['asc', 'asc']),
    ({ month, description }) => `${month} ${description}`,
  );
  return Object.values(months).map((ofMonth) => ({
    Mês: ofMonth[0]!.month,
    Grupo: ofMonth[0]!.description,
    Pessoas: new Set(ofMonth.map(({ attempt }) => attempt.user_id)).size,
    Tentativas: ofMonth.length,
    Aprovadas: ofMonth.filter(({ attempt }) => attempt.is_approved).length,
  }));
};

export const hoursByGroup = (call: ReportCall): ReportRow[] => {
  // As in progressByMonth, a module counts fully in each group of its person.
  const rows = doings(call).flatMap((doing) =>
    doing.person.groups.map(({ description }) => ({ description, ...doing })),
  );
  return Object.entries(groupBy(rows, ({ description }) => description)).map(([Grupo, ofGroup]) => {
    // Each group has at least one entry, so this is 1 or more and the average below can be divided
    // by it. The average uses raw seconds: 7200 seconds for 2 people are converted from 3600.
    const people = new Set(ofGroup.map(({ person }) => person.user_id)).size;
    const seconds = sumBy(ofGroup, (doing) => doing.seconds);
    return {
      Grupo,
      Pessoas: people,
      'Horas de treinamento': hoursOf(seconds),
      'Horas por pessoa': hoursOf(seconds / people),
    };
  });
};

/**
 * Something that expires at exactly this moment is still valid, since only an earlier time counts
 * as expired.
 */
const validityUntil = (expiry: Date | string, now: Date) => ({
  Validade: dateText(expiry),
  Status: new Date(expiry) < now ? 'Vencido' : 'Válido',
});

/** Completed tracks that people have to repeat, whether or not they got a certificate. */
export const recertifications = ({ instance, scope, now }: ReportCall): ReportRow[] => {
  // The set compares objects and not ids, so the scope must hold the same person objects as the
  // completions.
  const people = new Set(scope.people);
  // Completions come from the whole instance, so both the people and the environments have to be
  // narrowed here.
  return completionsToRepeat(instance)
    .filter(
      ({ person, environment }) => people.has(person) && isAskedFor(scope, environment.record.competition_id),
    )
    .map(({ completed, due, ...place }) => ({
      ...whoIs(place),
      ...placeOf(place),
      Conclusão: dateText(completed),
      ...validityUntil(due, now),
    }));
};

export const expiringCertificates = ({ instance, scope, now }: ReportCall): ReportRow[] =>
  scope.people.flatMap((person) =>
    certificatesOf(instance, person, now).flatMap(
      ({ competition_id, track_id, issue_date, expiration_date }) => {
        // Certificates without an expiry date are left out. There is no limit on how near the date
        // is: expired ones are listed too and differ by their status.
        if (!expiration_date || !isAskedFor(scope, competition_id)) return [];
        return {
          ...whoIs({ person }),
          ...placeOf(trackOf(instance, Number(track_id))!),
          Emissão: dateText(issue_date),
          ...validityUntil(expiration_date, now),
        };
      },
    ),
  );

export const summaryByEnvironment = (call: ReportCall): ReportRow[] => {
  // The columns count different things. People come from the entries that isCounted accepts,
  // completion from planned modules without exempted ones, and hours from each entry in the
  // environment.
  const isCounted = isCountedIn(call.scope);
  const isPlanned = isPlannedIn(call.instance, call.scope, call.now);
  const environments = groupBy(doings(call), ({ environment }) => environment.record.competition_id);
  return Object.values(environments).map((rows) => {
    const learners = rows.filter(isCounted);
    // Exempted modules leave both sides of the percentage, so they neither raise nor lower it.
    // With 3 of 8 planned modules done, it shows 38; with nothing planned, it shows 0 instead of
    // dividing by zero.
    const planned = rows.filter((doing) => isPlanned(doing) && !isExempted(doing));
    const done = planned.filter(isDone).length;
    return {
      Ambiente: rows[0]!.environment.record.name,
      Pessoas: new Set(learners.map(({ person }) => person.user_id)).size,
      'Módulos concluídos': done,
      'Conclusão (%)': planned.length ? Math.round((100 * done) / planned.length) : 0,
      'Horas de treinamento': hoursOf(sumBy(rows, ({ seconds }) => seconds)),
    };
  });
};

const MOST_ROWS = 200;

/**
 * Messages between people. Large companies must choose an environment first, because the report would get too
 * long.
 */
export const messagesBetweenPeople = (call: ReportCall): ReportRow[] => {
  const { instance, scope } = call;
  // The limit applies to modules of people, before any message is read, and not to the messages
  // themselves. Without a chosen environment, 200 entries pass and 201 are refused; with one,
  // there is no limit.
  if (!scope.competitionIds?.length && doings(call).length > MOST_ROWS) {
    throw new Error(`O relatório passa de ${MOST_ROWS} linhas. Filtre por ambiente.`);
  }
  // Reads only what each person sent, so a message stands under its sender and isn't repeated
  // under its recipient. The recipient may be outside the report's people, so the name is looked
  // up in the instance.
  return doings(call).flatMap((doing) =>
    messagesOf(instance, doing.round, doing.person.user_id).sent.map(({ recipient_id, text, sent_at }) => ({
      ...whoIs(doing),
      ...placeOf(doing),
      Módulo: doing.round.name,
      Para: findPerson(instance, recipient_id).name,
      Mensagem: text,
      Data: dateOrNothing(sent_at),
    })),
  );
};
