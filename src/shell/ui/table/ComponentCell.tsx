/*
 * Draws a table cell with the component that its column supplies, and binds the column's settings
 * to the row.
 */
import type { ComponentType, SyntheticEvent } from 'react';
import { valueAt } from './listRows';
import type { TableColumn } from './types';

const HANDLERS = ['clickHandler', 'onChange', 'onBlur'] as const;
const VALUES = ['initialValue', 'value'] as const;

/** Renders the column's `component`, and passes the row to its event handlers. */
export function ComponentCell({ column, row }: { column: TableColumn; row: object }) {
  const { component, label: _, ...settings } = column;
  const Control = component as ComponentType<Record<string, unknown>>;

  const handlers = HANDLERS.map((name) => {
    // A handler that the column lacks stays undefined.
    const handler = column[name] as ((event: SyntheticEvent, row: object) => void) | undefined;
    return [name, handler && ((event: SyntheticEvent) => handler(event, row))];
  });
  const values = VALUES.map((name) => {
    // The column names a field here, not a value, unless `allowValueEdition` is set.
    const field = column.allowValueEdition ? undefined : column[name];
    return [name, field && String(valueAt(row, field) ?? '')];
  });

  // Handlers and values come last, so they replace the raw settings of the same names, even with
  // undefined.
  return <Control {...settings} data={row} {...Object.fromEntries([...handlers, ...values])} />;
}
