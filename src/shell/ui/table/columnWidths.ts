const cellsOf = (table: HTMLTableElement) => Array.from(table.tHead?.rows[0]?.cells ?? []);

/** Fixes the columns' current widths. Otherwise they would change whenever other rows become visible. */
export function holdColumnWidths(table: HTMLTableElement | null) {
  // The card layout for narrow tables has no columns.
  if (!table?.offsetWidth || table.style.tableLayout || getComputedStyle(table).display !== 'table') return;
  const cells = cellsOf(table);
  const widths = cells.map((cell) => cell.offsetWidth);
  cells.forEach((cell, place) => {
    cell.style.width = `${widths[place]}px`;
  });
  table.style.tableLayout = 'fixed';
}

export function releaseColumnWidths(table: HTMLTableElement | null) {
  if (!table) return;
  for (const cell of cellsOf(table)) cell.style.width = '';
  table.style.tableLayout = '';
}
