import { safeAddress } from '~/core/addresses/addresses';

const DEFAULT_ICON = 'favicon.ico';

interface IconFacts {
  /** address of the company's icon; empty until it is known */
  instanceIcon: string;
  sessionCustomerId?: string;
  addressCustomerId?: string;
  remembered: { icon: string | null; customerId: string | null };
}

/** Address of the icon to show; null removes the icon, undefined keeps the current one. */
export function chooseIcon(facts: IconFacts): string | null | undefined {
  const { instanceIcon, sessionCustomerId, addressCustomerId, remembered } = facts;
  if (!instanceIcon) return undefined;

  const customerId = sessionCustomerId || addressCustomerId;
  if (customerId && instanceIcon.includes(customerId)) return instanceIcon;
  if (remembered.icon && remembered.customerId) return remembered.icon;
  if (!sessionCustomerId || !addressCustomerId || !remembered.customerId) return DEFAULT_ICON;
  return null;
}

export function showIcon(address: string | null) {
  for (const link of document.querySelectorAll('link[rel~="icon"]')) link.remove();
  const href = safeAddress(address);
  if (!href) return;
  const link = document.createElement('link');
  Object.assign(link, { rel: 'shortcut icon', type: 'image/jpg', href });
  link.setAttribute('sizes', '96x96');
  document.head.append(link);
}
