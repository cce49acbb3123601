import { useAppSelector } from '~/core/store/store';
import { formatDate, readDate } from '~/core/time/dates';
import { selectTextLanguage } from '~/core/translation/translate';

const MINUTE = 60;
const UNITS: [unit: Intl.RelativeTimeFormatUnit, seconds: number][] = [
  ['year', 365 * 24 * 60 * MINUTE],
  ['month', 30 * 24 * 60 * MINUTE],
  ['day', 24 * 60 * MINUTE],
  ['hour', 60 * MINUTE],
  ['minute', MINUTE],
];

/** Time since `date` in the page's language, such as "há 5 minutos". */
export function TimeAgoText({ date }: { date: string }) {
  const language = useAppSelector(selectTextLanguage);
  const moment = readDate(date);
  if (Number.isNaN(moment.getTime())) return null;
  // The service's clock may be ahead of the device's, which would make the time negative.
  const seconds = Math.max(0, (Date.now() - moment.getTime()) / 1000);
  const [unit, length] = UNITS.find(([, size]) => seconds >= size) ?? ['second', 1];
  const format = new Intl.RelativeTimeFormat(language, { numeric: 'auto' });
  return (
    <time dateTime={moment.toISOString()} title={formatDate(date, language)}>
      {format.format(seconds < MINUTE ? 0 : -Math.floor(seconds / length), unit)}
    </time>
  );
}
