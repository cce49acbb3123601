import { isOfShell, originOf, readAddress } from '~/core/addresses';
import type { NativeShell } from '~/core/nativeShell';
import { pageParameters } from './pageParameters';

/** The shell of the page that frames this one; a page of another site tells nothing of it. */
function shellOfFrame(): NativeShell | undefined {
  try {
    return window.parent.orvaneShell;
  } catch {
    return undefined;
  }
}

/** True in the copy that the mobile shell keeps beside a downloaded course, where nobody can be asked for leave. */
export const isDeviceCopy = (): boolean =>
  isOfShell(new URL(window.location.href)) ||
  (shellOfFrame() !== undefined && pageParameters(window.location.search).manifestPath !== undefined);

/** An address of the device beside this page; anything else is refused. */
export function deviceAddress(address = ''): URL {
  const url = readAddress(address);
  if (!url || originOf(url) !== originOf(new URL(window.location.href)))
    throw new Error('This file does not lie on the device.');
  return url;
}
