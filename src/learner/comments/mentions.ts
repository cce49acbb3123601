const MENTION = /@\[([^\]]+)\]\(([^)]+)\)/g;

/** Splits a typed text into the text to show and the ids of the mentioned people. */
export function readMentions(typed: string) {
  const userIds = new Set(Array.from(typed.matchAll(MENTION), ([, , id = '']) => id));
  return { text: typed.replace(MENTION, '@$1').trim(), userIds: [...userIds] };
}
