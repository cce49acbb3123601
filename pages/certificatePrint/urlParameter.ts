/** A "%" that begins no encoded letter stands for itself, as in "100%". */
const decode = (value: string) =>
  value.replace(/(%[\da-f]{2})+/gi, (letters) => {
    try {
      return decodeURIComponent(letters);
    } catch {
      return letters;
    }
  });

/** A value of the page's address. Older addresses have a "?" between some of them, and blanks that were encoded twice. */
export function getUrlParameter(name: string): string {
  const [, value = ''] = new RegExp(`[?&]${name}=([^&#]*)`).exec(window.location.search) ?? [];
  return decode(value.replaceAll('+', ' ')).replace(/%(25)?20/g, ' ');
}

/** The same for what people read, in which older addresses have encoded each "%" twice. */
export const getTextParameter = (name: string) => getUrlParameter(name).replaceAll('%25', '%');
