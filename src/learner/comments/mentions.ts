const MENTION = /@\[([^\]]+)\]\(([^)]+)\)/g;

/** A typed text as it reads, and the ids of those whom it mentions, each once. */
export function readMentions(typed: string) {
  const userIds = new Set(Array.from(typed.matchAll(MENTION), ([, , id = '']) => id));
  return { text: typed.replace(MENTION, '@$1').trim(), userIds: [...userIds] };
}
