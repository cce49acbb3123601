import type { FormEvent, MouseEvent } from 'react';
import { isOfWeb, openUrl, readAddress } from '~/core/addresses/addresses';
import { navigate, ownRoute } from '~/core/addresses/navigation';
import { placeOf } from '~/core/addresses/pages';
import { passWork } from '../../leaving/heldWork';

/**
 * Click handler for links in texts that people wrote. Other sites open in a new tab, because leaving the
 * application could lose unsaved input.
 */
export function followLink(event: MouseEvent) {
  const link = (event.target as Element).closest('a, area');
  const address = link?.getAttribute('href') ?? link?.getAttribute('xlink:href');
  const url = readAddress(address);
  // Leaves e-mail addresses and phone numbers to the device.
  if (!address || !url || !isOfWeb(url)) return;
  if (event.ctrlKey || event.metaKey || event.shiftKey) return;

  event.preventDefault();
  const route = ownRoute(url);
  if (route) passWork(placeOf(route), () => navigate(route));
  else if (address.startsWith('#')) document.getElementById(address.slice(1))?.scrollIntoView();
  else openUrl(address);
}

/** Opens the result of a form in a new tab, for forms in texts that people wrote. */
export function submitBeside({ nativeEvent }: FormEvent) {
  // If a field has the name `correspondingUseElement`, React takes it for the form in its own `target`.
  Object.assign(nativeEvent.target!, { target: '_blank', rel: 'noopener' });
}
