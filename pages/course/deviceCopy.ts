import { isOfShell, originOf, readAddress } from '~/core/addresses/addresses';
import { COURSE_WINDOW_FOLDER } from '~/core/course/deviceFolders';
import type { NativeShell } from '~/core/device/nativeShell';

/** The shell of the page that frames this one; a page of another site tells nothing of it. */
function shellOfFrame(): NativeShell | undefined {
  try {
    return window.parent.orvaneShell;
  } catch {
    return undefined;
  }
}

/** Devices keep the page in this folder, where the application and the file store never have theirs. */
const PLACE_ON_DEVICE = `/${COURSE_WINDOW_FOLDER}/CourseWindow.html`;

/** True in the copy that the mobile shell keeps beside a downloaded course, where permission can't be asked for. */
export function isDeviceCopy(): boolean {
  const page = new URL(window.location.href);
  return page.pathname.endsWith(PLACE_ON_DEVICE) && (isOfShell(page) || shellOfFrame() !== undefined);
}

/** An address of the device beside this page; anything else is refused. */
export function deviceAddress(address = ''): URL {
  const url = readAddress(address);
  if (!url || originOf(url) !== originOf(new URL(window.location.href)))
    throw new Error('This file does not lie on the device.');
  return url;
}
