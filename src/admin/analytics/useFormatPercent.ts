import { useFormatNumber } from '~/core/translation/numbers';

/** A percentage, as a number or the service's text of one, in the language of the page: "37,50%", and "0%" for none. */
export function useFormatPercent() {
  const formatNumber = useFormatNumber(2);
  return (value: number | string | undefined) => `${Number(value) ? formatNumber(value) : 0}%`;
}
