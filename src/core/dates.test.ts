/*
 * Checks that dates are read and written in the services' zone, and that durations become clock
 * texts.
 */
import { expect, test } from 'vitest';
import { minutesToClock, secondsToClock, secondsToHoursMinutes } from './clocks';
import { formatDate, formatDateTime, formatLongDate, parseDayFirstDateTime, readDate } from './dates';

// The services' zone is three hours behind UTC here, so 01:30 on the fifth becomes 22:30 on the
// fourth. `Date.UTC` counts months from zero, so 2 is March.
test.each([
  ['2026-03-05T01:30:00Z', '04/03/2026 22:30'],
  [Date.UTC(2026, 2, 5, 12), '05/03/2026 09:00'],
  ['not a date', ''],
  ['05/03/2026 23:59', '05/03/2026 23:59'],
  ['2026-03-05', '05/03/2026 00:00'],
  [null, ''],
])('%s is "%s" for everybody', (moment, text) => {
  expect(formatDateTime(moment)).toBe(text);
  expect(formatDate(moment)).toBe(text.split(' ')[0]);
});

test('a time without a zone is the service’s, not the device’s', () => {
  expect(readDate('05/03/2026 08:07').toISOString()).toBe('2026-03-05T08:07:00.000-03:00');
});

// 23:59 in the services' zone is already the sixth in UTC, so a conversion to another zone would
// show the wrong day.
test.each(['05/03/2026', '05/03/2026 23:59', '2026-03-05', '2026-03-05T00:00:00'])(
  '"%s" names the fifth of March in every time zone',
  (text) => {
    expect(formatLongDate(text, 'pt-BR')).toBe('05 de março de 2026');
  },
);

test('a day-first text becomes local ISO text; half of one is the present moment', () => {
  expect(parseDayFirstDateTime('05/03/2026 08:07')).toBe('2026-03-05T08:07');
  expect(parseDayFirstDateTime('05/03/2026')).toBeInstanceOf(Date);
});

// Fractions of a minute become seconds: 2.3 minutes are 138 seconds, or 00:02:18. Hours run on
// past 24.
test.each([
  [secondsToClock(75), '01:15'],
  [secondsToClock(3725), '01:02:05'],
  [secondsToClock(), '00:00'],
  [secondsToHoursMinutes(3725), '01:02'],
  [secondsToHoursMinutes(100 * 3600), '100:00'],
  [secondsToHoursMinutes(undefined), '00:00'],
  [minutesToClock(90.5), '01:30:30'],
  [minutesToClock('2.3'), '00:02:18'],
  [minutesToClock(), '00:00:00'],
])('clock %s', (written, expected) => expect(written).toBe(expected));
