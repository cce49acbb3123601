import { useSearchParams } from 'react-router';

type Choices = Record<string, string | number | string[] | undefined>;

/**
 * What people choose on a page stays in its address, so that Back and a reload show the page as it was left. The names
 * are none that a screen of the administration reads there, and don't end in "Id": that would make it another page.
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
