import { originOf, readAddress } from '~/core/addresses';

/**
 * The sites whose application this page obeys, that which frames it first. They are named in the page, wherever a copy of
 * it lies; without a name it is the page's own site.
 */
export function applicationOrigins(): string[] {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="application-origins"]');
  const named = meta?.content.split(/\s+/).filter(Boolean) ?? [];
  const framedBy = readAddress(document.referrer);
  const isFirst = (origin: string) => framedBy !== undefined && originOf(framedBy) === origin;
  return (named.length ? named : [window.location.origin]).sort(
    (one, other) => Number(isFirst(other)) - Number(isFirst(one)),
  );
}
