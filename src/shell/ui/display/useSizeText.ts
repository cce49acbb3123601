import { useFormatNumber } from '~/core/translation/numbers';

/** Formats a file's size, such as "1,5 MB". */
export function useSizeText() {
  const format = useFormatNumber();
  return ({ size }: File) =>
    size < 1024 * 1024 ? `${format(Math.ceil(size / 1024))} kB` : `${format(size / 1024 / 1024)} MB`;
}
