/** An IP address from which people may use the platform. */
export interface AllowListEntry {
  /** index in the list, from 0 */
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

/** Whether more typing can still complete the text to an IPv4 address. */
export function mayBecomeAddress(text: string): boolean {
  const parts = text.split('.');
  const isBegun = text !== '.' && !text.endsWith('..') && parts.length <= 4;
  return isBegun && parts.every((part) => part === '' || (part !== '00' && isByte(part)));
}

export function isAddress(text: string): boolean {
  const parts = text.split('.');
  return parts.length === 4 && parts.every(isByte);
}
