import { valueAt } from './listRows';

const isNumeric = (value: string | number) =>
  typeof value === 'number' || (value.trim() !== '' && !Number.isNaN(Number(value)));

/** The value of a parameter for one row: a number as it is, a text as the name of a field, else itself. */
function paramValue(row: object, value: string | number): unknown {
  if (isNumeric(value)) return Number(value);
  const field = valueAt(row, String(value));
  return field === undefined || field === null || field === '' ? value : field;
}

/** Where a row's editor opens: over the page that is open now. */
export function editAddress(
  path: string,
  editCmd: string,
  editParams: Record<string, string | number>,
  row: object,
): string {
  const params = Object.entries(editParams).map(
    ([name, value]) => `${name}=${encodeURIComponent(String(paramValue(row, value)))}`,
  );
  return `${path}?${[`editor=${editCmd}`, ...params].join('&')}`;
}
