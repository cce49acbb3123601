const NAMES = ['courseUrl', 'hash', 'customerId', 'auth', 'manifestPath'] as const;

type PageParameter = (typeof NAMES)[number];

const DELIMITER = new RegExp(`[?&](?=(?:${NAMES.join('|')})=)`);

/**
 * What a course page is told in its address, as it stands there. The application puts "?" between parameters, too, and
 * a course address can have parameters of its own, so a value reaches to the next name that is known.
 */
export function pageParameters(search: string): Partial<Record<PageParameter, string>> {
  const pairs = search.split(DELIMITER).map((part): [string, string] => {
    const [name = ''] = part.split('=', 1);
    return [name, part.slice(name.length + 1)];
  });
  // Whatever follows a name a second time belonged to the course address.
  return Object.fromEntries(pairs.reverse());
}
