import { isOfShell, originOf, readAddress } from '~/core/addresses/addresses';
import { COURSE_WINDOW_FOLDER } from '~/core/course/deviceFolders';
import type { NativeShell } from '~/core/device/nativeShell';

/**
 * Returns the mobile app's functions from the page around this one. Browsers throw an error if that page
 * belongs to another site.
 */
function shellOfFrame(): NativeShell | undefined {
  try {
    return window.parent.orvaneShell;
  } catch {
    return undefined;
  }
}

/** Path of this page on devices. No page on the web has this path. */
const PLACE_ON_DEVICE = `/${COURSE_WINDOW_FOLDER}/CourseWindow.html`;

/** Whether this page is a copy stored on a device, where nobody can ask the platform for permission. */
export function isDeviceCopy(): boolean {
  const page = new URL(window.location.href);
  return page.pathname.endsWith(PLACE_ON_DEVICE) && (isOfShell(page) || shellOfFrame() !== undefined);
}

/** Refuses addresses outside of the device. */
export function deviceAddress(address = ''): URL {
  const url = readAddress(address);
  if (!url || originOf(url) !== originOf(new URL(window.location.href)))
    throw new Error('This file does not lie on the device.');
  return url;
}
