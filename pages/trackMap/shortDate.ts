/*
 * Tells in one amount and unit how far away a module's start or end is. shortDate converts both
 * dates to minutes from now, picks the one that matters, and lets amountOf choose the largest
 * fitting unit.
 */
import { readDate } from '~/core/time/dates';
import type { MapText } from '~/core/trackMap/mapTexts';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { fitUnits } from '~/core/translation/placeholders';

const HOUR = 60;
const DAY = 24 * HOUR;
const MOST_DAYS = 3;

/**
 * Truncates towards zero. An unreadable date gives NaN, which shortDate checks for.
 */
const minutesUntil = (date: string | undefined, now: number) =>
  Math.trunc((readDate(date ?? '').getTime() - now) / 60_000);

type Told = [amount: number, unit: MapText] | undefined;

function amountOf(minutes: number): Told {
  if (minutes < HOUR) return [minutes, 'trackEditor_Minutes'];
  if (minutes < DAY) return [Math.trunc(minutes / HOUR), 'trackEditor_Hours'];
  // Whole days count, so 5759 minutes are still 3 days, while 5760 make 4 and give no text.
  const days = Math.trunc(minutes / DAY);
  return days <= MOST_DAYS ? [days, 'trackEditor_Days'] : undefined;
}

/**
 * Time until a module starts or ends, or since its end, such as "Ends in 5 hours". Empty above three days, or
 * if the dates can't be read.
 */
export function shortDate(round: TrackRoundEntry, text: (key: MapText) => string, now = Date.now()): string {
  // Drops the seconds, so that at 12:00:40 a start at 12:30 is 30 minutes away, not 29.
  const thisMinute = Math.floor(now / 60_000) * 60_000;
  const start = minutesUntil(round.startdate, thisMinute);
  const end = minutesUntil(round.enddate, thisMinute);
  if (Number.isNaN(start) || Number.isNaN(end)) return '';
  const [what, minutes]: [MapText, number] =
    end < 0
      ? ['trackEditor_MissionEnded', -end]
      : start < 0
        ? ['trackEditor_EndIn', end]
        : ['trackEditor_StartIn', start];
  const told = amountOf(minutes);
  return told ? fitUnits([text(what), told[0], text(told[1])].join(' ')) : '';
}
