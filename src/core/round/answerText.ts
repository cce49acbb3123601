import type { ActivityAlternative } from './payload';

/** Lists every alternative with whether it was chosen, such as "11=false;12=true;". */
export const choiceAnswer = (alternatives: ActivityAlternative[], chosen: ReadonlySet<string>) =>
  alternatives.map(({ alternativeId }) => `${alternativeId}=${chosen.has(alternativeId)};`).join('');

/** Reads a stored choice, such as "11=false;12=true;", into "true" or "false" for each alternative's id. */
export const readChoice = (text: string) =>
  new Map(Array.from(text.matchAll(/(\w+)=(true|false)/g), ([, id = '', said]) => [id, said]));
