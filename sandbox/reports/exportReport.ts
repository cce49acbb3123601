/*
 * Turns a request for a report into rows, and rows into stored JSON and Excel files. runReport
 * looks up the report for the person who asks, narrows the people to those within reach, reads the
 * remaining filters into a scope and passes everything to the report's own row builder.
 * exportReport does this for a queued job and saves the result in both formats. scoresOf takes a
 * shorter path: it needs no report definition and adds up a year's points directly.
 */
import { randomUUID } from 'node:crypto';
import { groupBy, sumBy } from 'es-toolkit';
import writeExcelFile from 'write-excel-file/node';
import type { JobCall } from '../kit/workshop';
import { doingsIn, readScope } from '../world/counting';
import type { Instance } from '../world/instance';
import { accountOf, type Person, presentPeople } from '../world/people';
import { inReach } from '../world/reach';
import { type ExportResult, reportFor } from '../world/reportExports';
import type { Report } from '../world/reports';
import type { ReportRow } from './reportCall';
import { rowsOf } from './reports';

interface Asking {
  instance: Instance;
  person: Person;
  now: Date;
}

/** People whom the asking administrator manages and who match the report's filters. */
function peopleFor({ instance, person: asking }: Asking, { filters }: Report, asked: URLSearchParams) {
  // A filter counts only if the report offers it. A missing value, an empty one and the text null
  // all mean everybody; 1 keeps active people, and another value such as 0 keeps inactive ones.
  const status = filters.canFilterByUserStatus && asked.get('userStatus');
  // People who have never signed in are hidden unless the request says 1, so leaving the parameter
  // out hides them. Reports without this filter show them.
  const hidesUnseen =
    filters.canFilterByShowUsersWhoHaveNeverAccessed && asked.get('showUsersWhoHaveNeverAccessed') !== '1';
  return inReach(instance, asking, presentPeople(instance), 'report/view')
    .filter((person) => !status || status === 'null' || person.status === (status === '1'))
    .filter((person) => !hidesUnseen || accountOf(instance, person).sign_ins > 0);
}

/** Creates a report's rows, or refuses people who may not run the report. */
export function runReport(call: Asking, id: number | string, asked: URLSearchParams): ReportRow[] {
  const report = reportFor(call.instance, call.person, id);
  const people = peopleFor(call, report, asked);
  // The people are set after the request's filters are read, so nothing in the request can widen
  // them.
  const scope = { ...readScope(asked), people };
  // Replaces any profile ids that came from the request.
  if (asked.get('showOnlyPlayers') === '1') scope.profileIds = ['1', '2'];
  return rowsOf(report)({ instance: call.instance, now: call.now, scope, filters: asked });
}

/** Points of all people in a year, for companies that receive them as a file. */
export function scoresOf({ instance, person, now }: Asking, year: string): ReportRow[] {
  const people = inReach(instance, person, presentPeople(instance), 'report/all');
  const doings = doingsIn(instance, { people, from: `${year}-01-01`, to: `${year}-12-31` }, now);
  const byPerson = groupBy(doings, ({ person: { user_id } }) => user_id);
  // Starts from the people and not from their modules, so somebody without any activity in the
  // year still gets a row, with 0 modules and 0 points.
  return people.map((one) => {
    const own = byPerson[one.user_id] ?? [];
    return {
      Usuário: one.name,
      Login: one.login,
      Documento: one.document,
      Ano: Number(year),
      'Módulos concluídos': own.filter(({ ended_at }) => ended_at).length,
      Pontos: sumBy(own, ({ points }) => points),
    };
  });
}

export async function sheetOf(rows: ReportRow[]): Promise<Uint8Array> {
  // The first row decides the columns, so rows of one report must share the same keys: a key that
  // only a later row has would be lost. Without rows, the header is empty.
  const columns = Object.keys(rows[0] ?? {});
  const cells = rows.map((row) => columns.map((column) => row[column] ?? null));
  return writeExcelFile([columns, ...cells], { sheet: 'Sheet1' }).toBuffer();
}

/** Drops empty filters. */
export const givenFilters = (params: Record<string, unknown>) =>
  new URLSearchParams(
    Object.entries(params).flatMap(([name, value]) =>
      value === null || value === undefined || value === '' ? [] : [[name, String(value)]],
    ),
  );

/** Saves a report under a random name, because anybody who knows the address can open the file. */
export async function exportReport({ files, order, ...call }: JobCall<'export'>): Promise<ExportResult> {
  const rows = runReport(call, order.report_id, givenFilters(order.params));
  const name = `relatorio_${order.report_id}_${randomUUID()}`;
  const path = `${call.instance.customer_id}/relatorios/${name}`;
  files.save(`${path}.json`, Buffer.from(JSON.stringify(rows)));
  files.save(`${path}.xlsx`, await sheetOf(rows));
  return { name, json: `${path}.json`, xlsx: `${path}.xlsx` };
}
