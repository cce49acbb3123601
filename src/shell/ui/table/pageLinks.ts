const HALF_WINDOW = 5;

/**
 * Page numbers to link to: always the same number of links if there are enough pages, with `current` in the
 * middle if possible.
 */
export function pageWindow(current: number, last: number): number[] {
  const missingBelow = Math.max(0, HALF_WINDOW - current);
  const low = current <= HALF_WINDOW ? 1 : current - HALF_WINDOW;
  const high = current + HALF_WINDOW + missingBelow;
  const missingAbove = Math.max(0, high - last);
  const first = Math.max(1, low - missingAbove);
  return Array.from({ length: Math.min(high, last) - first + 1 }, (_, index) => first + index);
}

/** The first and the last page, and those around `current`, with gaps in between. */
export function pageItems(current: number, total: number): (number | 'gap-before' | 'gap-after')[] {
  const around = [-2, -1, 0, 1, 2].map((step) => current + step).filter((page) => page > 1 && page < total);
  return [
    1,
    ...(current > 4 ? ['gap-before' as const] : []),
    ...around,
    ...(current < total - 3 ? ['gap-after' as const] : []),
    ...(total > 1 ? [total] : []),
  ];
}
