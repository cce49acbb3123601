/*
 * Checks how dates and durations are read and written. The date cases pass texts, epoch
 * milliseconds and missing values through `readDate` and its callers, and expect São Paulo's time
 * of day whichever zone the device has. The clock cases at the end compare plain strings and
 * depend on no zone.
 */
import { expect, test } from 'vitest';
import { minutesToClock, secondsToClock, secondsToHoursMinutes } from './clocks';
import { formatDate, isServiceTimeHere, parseDayFirstDateTime, readDate, serviceDateTime } from './dates';

// São Paulo is three hours behind UTC on these dates, so 01:30Z on 5 March becomes 22:30 on 4
// March. Texts without a zone keep their time of day.
test.each([
  ['2026-03-05T01:30:00Z', '04/03/2026 22:30'],
  [Date.UTC(2026, 2, 5, 12), '05/03/2026 09:00'],
  ['not a date', ''],
  ['05/03/2026 23:59', '05/03/2026 23:59'],
  ['2026-03-05', '05/03/2026 00:00'],
  [null, ''],
])('serviceDateTime writes %s as "%s", whatever the device’s time zone', (moment, text) => {
  expect(serviceDateTime(moment)).toBe(text);
});

test.each([
  ['17/12/2026 23:30', 'pt-BR', undefined, '17/12/2026 23:30'],
  ['17/12/2026 23:30', 'en-US', undefined, '12/17/2026 11:30 PM'],
  ['2026-12-18T02:30:00Z', 'en-US', undefined, '12/17/2026 11:30 PM'],
  ['17/12/2026', 'en-US', undefined, '12/17/2026'],
  ['17/12/2026 23:30', 'es-ES', 'day', '17/12/2026'],
  ['17/12/2026', 'en-US', 'long', 'December 17, 2026'],
  ['in a week', 'en-US', undefined, 'in a week'],
  [null, 'en-US', undefined, ''],
] as const)('%s for readers of %s (%s) is "%s"', (moment, language, form, text) => {
  // `Intl` may put a narrow no-break space before "PM". `\s` matches that too, so the table can
  // use ordinary spaces.
  expect(formatDate(moment, language, form).replace(/\s/g, ' ')).toBe(text);
});

test('readDate takes a time without a zone for the service’s time', () => {
  expect(readDate('05/03/2026 08:07').toISOString()).toBe('2026-03-05T08:07:00.000-03:00');
});

test.each(['05/03/2026', '05/03/2026 23:59', '2026-03-05', '2026-03-05T00:00:00'])(
  '"%s" names the fifth of March in every time zone',
  (text) => {
    expect(formatDate(text, 'pt-BR', 'long')).toBe('05 de março de 2026');
  },
);

// In July both São Paulo and Halifax are at UTC-3. In January Halifax is at UTC-4, so the offsets
// differ, 180 against 240 minutes.
test.each([
  ['America/Sao_Paulo', '05/07/2026 12:00', true],
  ['Asia/Tokyo', '05/07/2026 12:00', false],
  // Halifax has São Paulo's time only in summer.
  ['America/Halifax', '05/07/2026 12:00', true],
  ['America/Halifax', '05/01/2026 12:00', false],
])('whether a device in %s has the service’s time on %s: %s', (zone, moment, isHere) => {
  const { TZ } = process.env;
  process.env.TZ = zone;
  expect(isServiceTimeHere(moment)).toBe(isHere);
  process.env.TZ = TZ;
});

test('parseDayFirstDateTime needs a date and a time, or else returns the present moment', () => {
  expect(parseDayFirstDateTime('05/03/2026 08:07')).toBe('2026-03-05T08:07');
  // Only the type is compared, because the current time differs on each run.
  expect(parseDayFirstDateTime('05/03/2026')).toBeInstanceOf(Date);
});

// 3725 seconds are 1 hour, 2 minutes and 5 seconds; the form without seconds drops the 5.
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
])('a duration is written as %s', (written, expected) => expect(written).toBe(expected));
