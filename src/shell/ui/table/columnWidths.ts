const cellsOf = (table: HTMLTableElement) => Array.from(table.tHead?.rows[0]?.cells ?? []);

/** Keeps the columns as wide as they are now; they would jump with every other row that comes into sight. */
export function holdColumnWidths(table: HTMLTableElement | null) {
  // Where rows are cards there are none.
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
