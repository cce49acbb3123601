import { nothingFound, refuse } from '../kit/refusal';
import type { Instance } from './instance';
import type { Person } from './people';
import { type Report, reportsFor } from './reports';

/** An ordered report, with its filters as they were sent. */
export interface ExportOrder {
  report_id: number;
  params: Record<string, string | null>;
  user_name: string;
  user_email: string;
  report_name: string;
}

/** Where its rows lie, once as a list and once as a spreadsheet: paths in the file store that can't be guessed. */
export interface ExportResult {
  json: string;
  xlsx: string;
  /** name of both files without their endings */
  name: string;
}

/** A report; refuses a person who may not run it now. */
export function reportFor(instance: Instance, person: Person, id: string | number): Report {
  const report = reportsFor(instance, person).find((one) => String(one.id) === String(id));
  if (!report) throw nothingFound();
  if (!report.permission) throw refuse(403, 'Você não tem permissão para este relatório.');
  return report;
}
