/** Decodes letters such as "%C3%A9", but keeps a single "%", as in "100%". */
const decode = (value: string) =>
  value.replace(/(%[\da-f]{2})+/gi, (letters) => {
    try {
      return decodeURIComponent(letters);
    } catch {
      return letters;
    }
  });

/**
 * Reads a parameter of the page's address. Old addresses may separate parameters with "?" and encode spaces
 * twice.
 */
export function getUrlParameter(name: string): string {
  const [, value = ''] = new RegExp(`[?&]${name}=([^&#]*)`).exec(window.location.search) ?? [];
  return decode(value.replaceAll('+', ' ')).replace(/%(25)?20/g, ' ');
}

/** Reads a parameter that holds a text, such as the title. Old addresses encode "%" twice in texts. */
export const getTextParameter = (name: string) => getUrlParameter(name).replaceAll('%25', '%');
