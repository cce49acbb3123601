import { nothingFound, refuse } from '../kit/refusal';
import type { Instance } from './instance';
import type { Person } from './people';
import { type Report, reportsFor } from './reports';

/** A person's request for a report, with the chosen filters. */
export interface ExportOrder {
  report_id: number;
  params: Record<string, string | null>;
  user_name: string;
  user_email: string;
  report_name: string;
}

/** Paths of the report's files in the file store, which nobody can guess. */
export interface ExportResult {
  json: string;
  xlsx: string;
  /** File name without extension. */
  name: string;
}

/** Finds a report, or refuses people who may not run it. */
export function reportFor(instance: Instance, person: Person, id: string | number): Report {
  const report = reportsFor(instance, person).find((one) => String(one.id) === String(id));
  if (!report) throw nothingFound();
  if (!report.permission) throw refuse(403, 'Você não tem permissão para este relatório.');
  return report;
}
