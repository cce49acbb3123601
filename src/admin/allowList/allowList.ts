/** An address from which the platform may be used. */
export interface AllowListEntry {
  /** its place, from 0 */
  allow_list_id: number;
  customer_id: string;
  allow_list_ip_address: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    allowList: ListBody<AllowListEntry>;
  }
}

const isByte = (part: string) => /^\d{1,3}$/.test(part) && Number(part) <= 255;

/** Whether people can type on to an address of four numbers from 0 to 255. */
export function mayBecomeAddress(text: string): boolean {
  const parts = text.split('.');
  const isBegun = text !== '.' && !text.endsWith('..') && parts.length <= 4;
  return isBegun && parts.every((part) => part === '' || (part !== '00' && isByte(part)));
}

export function isAddress(text: string): boolean {
  const parts = text.split('.');
  return parts.length === 4 && parts.every(isByte);
}
