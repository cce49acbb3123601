import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import { editorQuery } from '../../routes/useEditorRoute';
import { valueAt } from './listRows';

/**
 * Value of a parameter in the editor's address: a number, the value of the row's field with this name, or
 * else the text itself.
 */
function paramValue(row: object, value: string | number): string | number {
  if (typeof value === 'number' || (value.trim() && !Number.isNaN(Number(value)))) return Number(value);
  const field = valueAt(row, value);
  return field === undefined || field === null || field === '' ? value : String(field);
}

/** Address of the row's editor, which opens over the current page. */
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
