import type { FormEvent, MouseEvent } from 'react';
import { isOfWeb, openUrl, readAddress } from '~/core/addresses/addresses';
import { navigate, ownRoute } from '~/core/addresses/navigation';
import { placeOf } from '~/core/addresses/pages';
import { passWork } from '../../leaving/heldWork';

/**
 * Handles a press on a link in a drawn text. Replacing the application would lose answers and typed texts, so other
 * pages open beside it; its own routes open within it.
 */
export function followLink(event: MouseEvent) {
  const link = (event.target as Element).closest('a, area');
  const address = link?.getAttribute('href') ?? link?.getAttribute('xlink:href');
  const url = readAddress(address);
  // Mail addresses and phone numbers are the device's own affair.
  if (!address || !url || !isOfWeb(url)) return;
  if (event.ctrlKey || event.metaKey || event.shiftKey) return;

  event.preventDefault();
  const route = ownRoute(url);
  if (route) passWork(placeOf(route), () => navigate(route));
  else if (address.startsWith('#')) document.getElementById(address.slice(1))?.scrollIntoView();
  else openUrl(address);
}

/** The answer to a form in a drawn text opens beside the application, too. */
export function submitBeside({ target }: FormEvent) {
  Object.assign(target, { target: '_blank', rel: 'noopener' });
}
