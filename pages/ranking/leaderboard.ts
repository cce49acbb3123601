export interface LeaderboardRow {
  pos: number;
  name: string;
  /** Text with a decimal comma. */
  score: string;
}

export function renderLeaderboard(leaderboard: LeaderboardRow[], table: HTMLTableElement) {
  const rows = leaderboard.map(({ pos, name, score }) => {
    const row = document.createElement('tr');
    const place = document.createElement('th');
    place.scope = 'row';
    place.textContent = String(pos);
    row.append(place);
    for (const text of [name, score]) row.insertCell().textContent = text;
    return row;
  });
  table.tBodies[0]?.append(...rows);
}

const BLANK =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAABAAAAAQAQMAAAAlPW0iAAAAA1BMVEUAAACnej3aAAAAAXRSTlMAQObYZgAAAAxJREFUeNpjYCANAAAAMAABKHRJfQAAAABJRU5ErkJggg==';

/** Replaces the platform's icon with an empty one, because the page belongs to a company. */
export function removeFavicon() {
  const link = document.querySelector<HTMLLinkElement>('link[rel~="icon"]') ?? document.createElement('link');
  document.head.append(Object.assign(link, { rel: 'icon', type: 'image/png', href: BLANK }));
}
