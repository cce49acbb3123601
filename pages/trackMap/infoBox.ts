/*
 * Fills and positions the box that describes the module behind a pin. One element is created up
 * front and reused: show looks up the pin's round, replaces all content with title, status, dates,
 * stars and score, and then measures the box to place it. Links to something other than a round
 * take another path through the helpers, with a progress percentage instead of score and stars.
 * keepInPage works on a different element, the progress box of a linked track.
 */
import type { LayerOf } from '~/core/trackMap/layers';
import { findLayer } from '~/core/trackMap/layers';
import { block } from './elements';
import { icon } from './icons';
import { isRoundPin, roundOf, type TrackMap, textOf } from './map';
import { shortDate } from './shortDate';

const MOST_STARS = 3;
const GAP = 2;
const MARGIN = 10;

type Round = NonNullable<ReturnType<typeof roundOf>>;

/**
 * A link without a targettypelink also counts as leading elsewhere.
 */
const isElsewhere = ({ typeround, targettypelink }: Round) =>
  typeround === 'link' && targettypelink !== 'round';

/**
 * Prefers the one short text. If showBrieflyInfo is off or shortDate returns an empty text, the
 * start and end dates follow, except for links elsewhere, which then get no dates.
 */
function datesOf(map: TrackMap, round: Round): string[] {
  const isBrief = findLayer(map.layers, 'trackConfig')?.attr.showBrieflyInfo;
  const brief = isBrief && shortDate(round, (key) => textOf(map, key));
  if (brief) return [brief];
  if (isElsewhere(round)) return [];
  return [
    `${textOf(map, 'trackEditor_Start')}: ${round.startdate ?? ''}`,
    `${textOf(map, 'trackEditor_Ends')}: ${round.enddate ?? ''}`,
  ];
}

function scoreOf(map: TrackMap, round: Round): string {
  const { score, linkprogress, targettypelink, roundstatus } = round;
  if (isElsewhere(round)) {
    const key = targettypelink === 'track' ? 'ProgressTrack' : 'ProgressEnvironment';
    return `${textOf(map, `vyx.admin.RoundInfo.${key}`)} ${linkprogress ?? 0}%`;
  }
  // A score of 0 is shown, because just undefined counts as missing. Comparing as text lets both
  // false and "false" hide the score, while a missing showscore leaves it visible.
  const isShown = score !== undefined && String(roundstatus.showscore) !== 'false';
  return isShown ? `${score} ${textOf(map, 'trackEditor_Points')}` : '';
}

function starsOf(round: Round): HTMLElement[] {
  if (round.showstars !== 'true' || isElsewhere(round)) return [];
  return Array.from({ length: MOST_STARS }, (_, index) =>
    icon(index < Number(round.stars ?? 0) ? 'filledStar' : 'outlinedStar'),
  );
}

/** Places the box above or below the pin, and inside the page. */
function place(box: HTMLElement, pin: HTMLElement, pageWidth: number) {
  const { offsetTop, offsetLeft, offsetWidth, offsetHeight } = pin;
  // With a pin at 50 that is 40 high and a box 100 high, 50 is less than 102, so the box goes
  // below, at 50 + 40 + 2 = 92.
  const isBelow = offsetTop < box.offsetHeight + GAP;
  box.style.top = `${isBelow ? offsetTop + offsetHeight + GAP : offsetTop - box.offsetHeight - GAP}px`;
  const centered = offsetLeft + (offsetWidth - box.offsetWidth) / 2;
  const farthest = pageWidth - box.offsetWidth - MARGIN;
  // The outer maximum lets the left margin win when the box is wider than the page and farthest
  // turns negative.
  box.style.left = `${Math.max(MARGIN, Math.min(centered, farthest))}px`;
}

/** Moves the progress box of a linked track into the page. */
export function keepInPage(box: HTMLElement, page: HTMLElement) {
  // Clears the shift of an earlier call first, so that the measurements below start from the box's
  // own position.
  Object.assign(box.style, { marginLeft: '', top: '' });
  const { left, right, bottom, height } = box.getBoundingClientRect();
  const frame = page.getBoundingClientRect();
  const [tooFarLeft, tooFarRight] = [frame.left + MARGIN - left, right + MARGIN - frame.right];
  if (tooFarLeft > 0) box.style.marginLeft = `${tooFarLeft}px`;
  else if (tooFarRight > 0) box.style.marginLeft = `${-tooFarRight}px`;
  if (bottom > frame.bottom) box.style.top = `${-height - GAP}px`;
}

/** Box with information about a pin's module. */
export function createInfoBox() {
  const box = block('box-infos hidden');
  box.id = 'box-infos';
  box.setAttribute('js-element', 'boxInfos');
  return {
    box,
    hide: () => box.classList.add('hidden'),
    show(map: TrackMap, layer: LayerOf<'pin'>, pin: HTMLElement) {
      const round = isRoundPin(layer) ? roundOf(map, layer) : undefined;
      // Previews have no learner to report on, and without labels the texts would be empty.
      if (!round || map.isPreview || !map.labels) return;
      const { status, textStatus } = round.roundstatus;
      box.replaceChildren(
        block(`title color-${status}`, round.name ?? ''),
        block(`status ${status}`, textStatus),
        block('infos', ...datesOf(map, round).map((text) => block('', text))),
        block('aproveitamento', ...starsOf(round)),
        block(`score ${status}`, scoreOf(map, round)),
        block('attempts'),
      );
      box.classList.remove('hidden');
      box.classList.add('fade-in');
      // place measures the box, so it runs after the content is in and the hidden class is gone. A
      // map wider than the window counts with its full scroll width.
      place(box, pin, Math.max(document.documentElement.clientWidth, pin.parentElement?.scrollWidth ?? 0));
    },
  };
}
