const NAMES = ['courseUrl', 'hash', 'customerId', 'auth', 'manifestPath'] as const;

type PageParameter = (typeof NAMES)[number];

const DELIMITER = new RegExp(`[?&](?=(?:${NAMES.join('|')})=)`);

/**
 * Reads the parameters of a course page. "?" may separate them, and `courseUrl` may have parameters itself,
 * so each value ends at the next known name.
 */
export function pageParameters(search: string): Partial<Record<PageParameter, string>> {
  const pairs = search.split(DELIMITER).map((part): [string, string] => {
    const [name = ''] = part.split('=', 1);
    return [name, part.slice(name.length + 1)];
  });
  // For repeated names, the first value counts. Later ones belong to the course's own address.
  return Object.fromEntries(pairs.reverse());
}
