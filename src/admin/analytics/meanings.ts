/**
 * Colour and pattern of a kind of figure. Patterns tell figures apart where colours look alike in grey print.
 */
export interface Meaning {
  color: string;
  dashed?: boolean;
  dotted?: boolean;
}

/** Every chart uses these colours, whatever colours the company has. */
export const MEANINGS = {
  access: { color: '#0099ff' },
  participation: { color: '#4285F4' },
  approved: { color: '#94F0A2' },
  waiting: { color: '#F0C694', dotted: true },
  failed: { color: '#F09494' },
  late: { color: '#659ca8', dashed: true },
  untouched: { color: '#CCCCCC', dashed: true },
  second: { color: '#94B7F0' },
  third: { color: '#D0E2FF' },
} satisfies Record<string, Meaning>;
