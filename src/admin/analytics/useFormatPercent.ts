import { useFormatNumber } from '~/core/translation/numbers';

/** Formats a number, or a text with a number, as a percentage in the page's language, such as "37,50%". */
export function useFormatPercent() {
  const formatNumber = useFormatNumber(2);
  return (value: number | string | undefined) => `${Number(value) ? formatNumber(value) : 0}%`;
}
