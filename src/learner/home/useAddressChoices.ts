import { useSearchParams } from 'react-router';

type Choices = Record<string, string | number | string[] | undefined>;

/**
 * Keeps filters in the page's address, so that they survive Back and a reload. Filters need names without
 * "Id" at the end and unlike any `EditorParam`, because such parameters identify a page.
 */
export function useAddressChoices() {
  const [params, setParams] = useSearchParams();

  function choose(choices: Choices) {
    setParams(
      (current) => {
        const next = new URLSearchParams(current);
        for (const [name, value = []] of Object.entries(choices)) {
          next.delete(name);
          for (const one of [value].flat()) next.append(name, String(one));
        }
        return next;
      },
      { replace: true },
    );
  }
  return [params, choose] as const;
}
