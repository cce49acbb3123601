import type { ActivityAlternative } from './payload';

/** The answer to a choice: every alternative with whether it was chosen, such as "11=false;12=true;". */
export const choiceAnswer = (alternatives: ActivityAlternative[], chosen: ReadonlySet<string>) =>
  alternatives.map(({ alternativeId }) => `${alternativeId}=${chosen.has(alternativeId)};`).join('');

/** Reads such an answer back: what is said of each alternative, by its id. */
export const readChoice = (text: string) =>
  new Map(Array.from(text.matchAll(/(\w+)=(true|false)/g), ([, id = '', said]) => [id, said]));
