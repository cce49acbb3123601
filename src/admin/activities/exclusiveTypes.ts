import type { ROUND_KINDS } from '../rounds/roundRecords';

/** A module is built around one of these alone, and is of a kind of its own then. */
export const EXCLUSIVE_TYPES: Partial<Record<string, Exclude<keyof typeof ROUND_KINDS, 'link'>>> = {
  individualGoal: 'recurrents',
  feedback: 'feedbacks',
  acknowledgement: 'acknowledgements',
};

/** Whether a module that begins with an activity of one type, or with none, takes one of another. */
export function takesType(first: string | undefined, type: string): boolean {
  if (first === undefined) return true;
  return EXCLUSIVE_TYPES[first] ? first === type : !EXCLUSIVE_TYPES[type];
}
