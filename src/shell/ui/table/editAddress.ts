import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import { editorQuery } from '../../useEditorRoute';
import { valueAt } from './listRows';

/** The value of a parameter for one row: a number as it is, a text as the name of a field, else itself. */
function paramValue(row: object, value: string | number): string | number {
  if (typeof value === 'number' || (value.trim() && !Number.isNaN(Number(value)))) return Number(value);
  const field = valueAt(row, value);
  return field === undefined || field === null || field === '' ? value : String(field);
}

/** Where a row's editor opens: over the page that is open now. */
export const editAddress = (
  path: string,
  editCmd: EditorCommand,
  editParams: Partial<Record<EditorParam, string | number>>,
  row: object,
) =>
  path +
  editorQuery(
    editCmd,
    Object.fromEntries(Object.entries(editParams).map(([name, value]) => [name, paramValue(row, value)])),
  );
