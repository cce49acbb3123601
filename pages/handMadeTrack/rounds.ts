/*
 * Copies the module list into the page's elements as `en-` attributes, and turns those elements
 * into buttons. `update` matches elements to modules by the number in their class, and may run
 * repeatedly as new lists arrive. Listeners are added once per element and look up the shared
 * `handlers` when an event occurs, so `setConfig` can replace the reactions without touching the
 * elements.
 */
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { RoundStatus } from './roundStatus';

/** Attributes that companies' style sheets and scripts read, with the module's field for each. */
const ATTRIBUTES: Record<string, keyof TrackRoundEntry | 'canstudentscore'> = {
  'en-id': 'roundid',
  'en-name': 'name',
  'en-score': 'score',
  'en-status': 'status',
  'en-start-date': 'startdate',
  'en-end-date': 'enddate',
  'en-waiting': 'waiting',
  'en-approved': 'approved',
  'en-allowclick': 'allowclick',
  'en-attempt-id': 'attemptid',
  'en-attempts': 'attempts',
  'en-is-student-late': 'isstudentlate',
  'en-can-student-score': 'canstudentscore',
  'en-stars': 'stars',
  'en-show-stars': 'showstars',
  'en-allow-review': 'allowreview',
  'en-bonus': 'bonus',
  'en-completion-date': 'completiondate',
  'en-description': 'description',
  'en-has-challenge': 'haschallenge',
  'en-max-score': 'maxscore',
  'en-min-correct-answers': 'mincorrectanswers',
  'en-round-type-id': 'roundtypeid',
  'en-show-challenge-screen': 'showchallengescreen',
  'en-subject': 'subject',
};

/**
 * These become 0 when the module lacks them, whereas a missing field in `ATTRIBUTES` leaves its
 * attribute off the element.
 */
const COUNTS = {
  'en-daily-goals': 'dailygoals',
  'en-daily-goals-completed': 'dailygoalscompleted',
  'en-goals': 'goals',
} as const;

function attributesOf(round: TrackRoundEntry): Record<string, unknown> {
  const fields = round as unknown as Record<string, unknown>;
  const { status, textStatus, icon } = round.roundstatus ?? {};
  return {
    ...Object.fromEntries(Object.entries(ATTRIBUTES).map(([name, field]) => [name, fields[field]])),
    ...Object.fromEntries(Object.entries(COUNTS).map(([name, field]) => [name, round[field] ?? 0])),
    'en-showscore': RoundStatus.get(round).showscore,
    'en-status-class': status,
    'en-status-text': textStatus,
    'en-status-icon': icon,
  };
}

type Handler = (spot: HTMLElement) => void;

interface Handlers {
  onEnter: Handler;
  onLeave: Handler;
  onClick: Handler;
}

let handlers: Handlers | undefined;

/**
 * Makes a module's element react to pointer and keyboard. Each update calls this function, but only the first
 * call may add listeners.
 */
function listen(spot: HTMLElement) {
  // `tabIndex` doubles as the mark of an element that already has its listeners. A plain `div`
  // starts at -1, so its first call passes.
  if (spot.tabIndex === 0) return;
  spot.tabIndex = 0;
  spot.setAttribute('role', 'button');
  for (const type of ['pointerenter', 'focus']) spot.addEventListener(type, () => handlers?.onEnter(spot));
  for (const type of ['pointerleave', 'blur']) spot.addEventListener(type, () => handlers?.onLeave(spot));
  spot.addEventListener('click', () => handlers?.onClick(spot));
  spot.addEventListener('keydown', (event) => {
    // Holding a key down repeats the event, which would otherwise open the module several times.
    if (event.repeat || (event.key !== 'Enter' && event.key !== ' ')) return;
    // Keeps the space bar from scrolling the page.
    event.preventDefault();
    handlers?.onClick(spot);
  });
}

export const showSpot = (spot: HTMLElement, isShown: boolean) => {
  // An empty value removes the inline style, so the page's style sheet decides how the place is
  // displayed.
  spot.style.display = isShown ? '' : 'none';
};

/** Writes each module's data into its element on the page. */
export const Round = {
  setConfig(config: Handlers) {
    handlers = config;
  },

  update(spots: HTMLElement[], rounds: TrackRoundEntry[]) {
    for (const spot of spots) {
      // The number is a position in the list, starting at 0: `round2` takes the third module,
      // whatever its `roundid`. A class without a number gives `NaN`, which finds no module, so
      // the place is hidden.
      const [, place] = /\bround(\d+)\b/.exec(spot.className) ?? [];
      const round = rounds[Number(place)];
      // Hides places on the page for which the track has no module. The list of a track without modules
      // contains a single empty entry.
      showSpot(spot, Boolean(round?.roundid));
      if (!round) continue;
      // Must be read before the loop below overwrites it, since it names the icon class that has
      // to go.
      const before = spot.getAttribute('en-status-icon');
      // Removing undefined values keeps an earlier list's data from lingering on the element. A
      // count of 0 is still written.
      for (const [name, value] of Object.entries(attributesOf(round)))
        if (value === undefined) spot.removeAttribute(name);
        else spot.setAttribute(name, String(value));
      const icon = round.roundstatus?.icon ?? '';
      // Gives for example "Módulo 54, Aprovado", or the name alone if there is no status text.
      spot.setAttribute('aria-label', [round.name, round.roundstatus?.textStatus].filter(Boolean).join(', '));
      for (const part of spot.querySelectorAll('[js-element="icon"], [js-element="shape"] path')) {
        // Both checks are needed because `classList` throws an error when given an empty name.
        if (before) part.classList.remove(before);
        if (icon) part.classList.add(icon);
      }
      spot.querySelector('[js-element="shape"] path')?.classList.add('status-fill');
      listen(spot);
    }
  },
};
