/*
 * Builds the rows of reports about people, groups, visits and changes to records. The reports
 * don't depend on each other: each reads the instance and a scope whose people were already
 * narrowed to those the asking person may see. Visits come from accessesIn and attempts from
 * doingsIn, and dailyHistory joins the two by person and day. groupStructure and changes also list
 * objects that belong to no single person, so the limit on people covers only part of their rows.
 */
import { subDays } from 'date-fns';
import { groupBy, sumBy } from 'es-toolkit';
import { dayText } from '../kit/serviceDates';
import { secondsIn } from '../world/attempts';
import { accessesIn, dayOf, doingsIn } from '../world/counting';
import { branchOf, isInGroups } from '../world/groups';
import { accountOf } from '../world/people';
import { profilesIn } from '../world/trackProfiles';
import {
  dateOrNothing,
  hoursOf,
  namesOfGroups,
  type ReportCall,
  type ReportRow,
  writtenDay,
  yesOrNo,
} from './reportCall';

export const peopleAndGroups = ({ instance, scope }: ReportCall): ReportRow[] =>
  scope.people.map((person) => ({
    Usuário: person.name,
    Login: person.login,
    'E-mail': person.email,
    Grupos: namesOfGroups(person.groups),
    Ativo: yesOrNo(person.status),
    Acessos: accountOf(instance, person).sign_ins,
    Cadastro: dateOrNothing(person.registration_date),
  }));

/**
 * The keys must match the device names in the access records, which dailyHistory also uses to
 * count.
 */
const DEVICES = { computer: 'Computador', mobile: 'Celular', app: 'Aplicativo' };

export const accessesByDay = ({ instance, scope }: ReportCall): ReportRow[] => {
  // Finds a person by id for each visit. The lookups below rely on accessesIn returning only
  // visits by people in the scope.
  const people = new Map(scope.people.map((person) => [person.user_id, person]));
  return accessesIn(instance, scope).map(({ user_id, day, device, count }) => ({
    Dia: writtenDay(day),
    Usuário: people.get(user_id)!.name,
    Login: people.get(user_id)!.login,
    Dispositivo: DEVICES[device],
    Acessos: count,
  }));
};

export const groupStructure = ({ instance, scope }: ReportCall): ReportRow[] =>
  instance.groups.map((group) => {
    // People are matched against the group's whole branch, so one person can count in several rows
    // and the column can't be added up to a headcount. Each group is listed, even if nobody in the
    // scope belongs to it.
    const ids = branchOf(instance.groups, group.group_id);
    const within = scope.people.filter((person) => isInGroups(person, ids));
    return {
      Grupo: group.name,
      'Abaixo de': instance.groups.find(({ group_id }) => group_id === group.parent_group_id)?.name ?? null,
      Pessoas: within.length,
      Ativo: yesOrNo(group.status),
    };
  });

const ORIGINS = { '1': 'Manual', '2': 'Público-alvo', '3': 'Integração automática', '4': 'Importação' };

/** Tracks that each person takes part in, and how the person got there. */
export const tracksByOrigin = ({ instance, scope, filters }: ReportCall): ReportRow[] => {
  // Accepts a list such as 2, 4 with spaces. Without the filter, this holds one empty text that
  // matches no origin, which is why the check below first asks whether the filter was given.
  const origins = (filters.get('origin') ?? '').split(',').map((origin) => origin.trim());
  return instance.environments.flatMap((environment) =>
    scope.people.flatMap((person) =>
      profilesIn(environment, person.user_id).flatMap(
        ({ track_id, last_update_origin, last_update_date }) => {
          // A profile without an origin counts as 1, Manual, both in the filter and in the column.
          const origin = String(last_update_origin ?? 1) as keyof typeof ORIGINS;
          const isMeant =
            !scope.competitionIds?.length ||
            scope.competitionIds.includes(String(environment.record.competition_id));
          if (!isMeant || (filters.get('origin') && !origins.includes(origin))) return [];
          // A profile may name a track that the environment doesn't have; its row stays, with an
          // empty track name.
          const track = environment.tracks.find(({ record }) => record.track_id === track_id);
          return {
            Usuário: person.name,
            Login: person.login,
            Ambiente: environment.record.name,
            Trilha: track?.record.description ?? null,
            Origem: ORIGINS[origin],
            'Última atualização': dateOrNothing(last_update_date),
          };
        },
      ),
    ),
  );
};

/**
 * Counts today as the first day. The number of rows is days times people, so 100 people without a
 * date filter give 18,500 rows.
 */
const HISTORY_DAYS = 185;

/** A row for each person and day, including days without visits. */
export const dailyHistory = ({ instance, scope, now }: ReportCall): ReportRow[] => {
  // Visits and attempts are indexed under the same key, person and day, so a row finds both
  // without searching the lists again. The two day formats must agree with dayText, or the row
  // would show zeros.
  const accesses = groupBy(accessesIn(instance, scope), ({ user_id, day }) => `${user_id} ${day}`);
  const tries = groupBy(
    doingsIn(instance, scope, now).flatMap((doing) => doing.tries),
    (attempt) => `${attempt.user_id} ${dayOf(attempt)}`,
  );
  // Runs backwards from today, so the newest day comes first. On 2 March 2026 the last one is 30
  // August 2025.
  const days = Array.from({ length: HISTORY_DAYS }, (_, index) => dayText(subDays(now, index)));
  // Days are compared as text, which works because year, month and day stand in that order. Both
  // ends are included. A range before the oldest day gives no rows, as the filter can only shorten
  // the window.
  return days
    .filter((day) => (!scope.from || day >= scope.from) && (!scope.to || day <= scope.to))
    .flatMap((day) =>
      scope.people.map((person) => {
        // A day without visits or attempts gets empty lists, which turn into zeros and a no in the
        // row.
        const came = accesses[`${person.user_id} ${day}`] ?? [];
        const tried = tries[`${person.user_id} ${day}`] ?? [];
        // Adds up the counts, because one access entry can stand for several visits on the same
        // device.
        const countBy = (device: string) =>
          sumBy(
            came.filter((access) => access.device === device),
            ({ count }) => count,
          );
        return {
          Dia: writtenDay(day),
          ID: person.user_id,
          Usuário: person.name,
          Login: person.login,
          'E-mail': person.email,
          'Código externo': person.external_code,
          Grupos: namesOfGroups(person.groups),
          Idioma: person.language_id,
          Ativo: yesOrNo(person.status),
          Cadastro: dateOrNothing(person.registration_date),
          Acessou: yesOrNo(came.length > 0),
          Acessos: sumBy(came, ({ count }) => count),
          'Por computador': countBy('computer'),
          'Por celular': countBy('mobile'),
          'Pelo aplicativo': countBy('app'),
          Tentativas: tried.length,
          Concluídas: tried.filter(({ ended_at }) => ended_at).length,
          Aprovadas: tried.filter(({ is_approved }) => is_approved).length,
          Pontos: sumBy(tried, ({ points }) => points),
          Horas: hoursOf(sumBy(tried, secondsIn)),
        };
      }),
    );
};

const TEXTS: Record<string, string> = {
  CP: 'Ambiente',
  TR: 'Trilha',
  RD: 'Módulo',
  US: 'Usuário',
  AT: 'Atividade',
  PU: 'Perfil de usuário',
  TE: 'Tentativa',
  VG: 'Vínculo ambiente x grupo',
};

/** Creation and last change of all objects of one kind, such as environments, tracks or modules. */
export const changes = ({ instance, scope, filters }: ReportCall): ReportRow[] => {
  // A missing or unknown kind finds no records below, so the report is empty rather than failing.
  const kind = filters.get('entityTypeId') ?? '';
  const tracks = instance.environments.flatMap((environment) => environment.tracks);
  // Limits users and attempts to people in the scope. The other kinds are listed for the whole
  // instance.
  const people = new Map(scope.people.map(({ user_id, name }) => [user_id, name]));
  // Brings each kind into one shape, so filtering and output are written once. Kinds without dates
  // here, such as environments and tracks, get empty date columns. Attempts carry their person's
  // name and use start and end as the two dates; they are filtered by person first, so the name is
  // there.
  const records: Record<
    string,
    { id: number; name: string; made?: string | null; changed?: string | null }[]
  > = {
    CP: instance.environments.map(({ record }) => ({ id: record.competition_id, name: record.name })),
    TR: tracks.map(({ record }) => ({ id: record.track_id, name: record.description })),
    RD: tracks
      .flatMap(({ rounds }) => rounds)
      .map(({ round_id, name, registration_date, last_update }) => ({
        ...{ id: round_id, name, made: registration_date, changed: last_update },
      })),
    AT: instance.activities.map(({ activity_id, title }) => ({ id: activity_id, name: title })),
    US: scope.people.map(({ user_id, name, registration_date, last_update_date }) => ({
      ...{ id: user_id, name, made: registration_date, changed: last_update_date },
    })),
    PU: instance.admin_profiles.map(({ profile_id, name }) => ({ id: profile_id, name })),
    TE: instance.attempts
      .filter(({ user_id }) => people.has(user_id))
      .map(({ attempt_id, user_id, started_at, ended_at }) => ({
        ...{ id: attempt_id, name: people.get(user_id)!, made: started_at, changed: ended_at },
      })),
    VG: instance.environments.flatMap(({ record, group_ids, group_links }) =>
      group_ids.map((id) => {
        // The row's id is the group's, so a group linked to two environments appears twice with
        // the same id. If the group isn't found, the name ends after the x.
        const group = instance.groups.find(({ group_id }) => group_id === id)?.name ?? '';
        return { id, name: `${record.name} x ${group}`, made: group_links[id]?.registration_date };
      }),
    ),
  };
  // The search ignores case and finds text anywhere in the name. An empty text is part of any
  // name, so it filters nothing.
  const text = (filters.get('text') ?? '').toLowerCase();
  return (records[kind] ?? [])
    .filter(({ name }) => name.toLowerCase().includes(text))
    .map(({ id, name, made, changed }) => ({
      Entidade: TEXTS[kind] ?? kind,
      ID: id,
      Nome: name,
      Cadastro: dateOrNothing(made),
      'Última atualização': dateOrNothing(changed),
    }));
};
