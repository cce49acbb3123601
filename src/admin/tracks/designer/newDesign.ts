import { appConfig } from '~/core/config';
import { fileToDataUrl, getImageSize } from '~/core/files/readFile';
import { newTrackLayer } from '~/core/trackMap/catalogue';
import { addTrackLayer } from '~/core/trackMap/layerList';
import type { BackgroundAttributes, TrackLayer } from '~/core/trackMap/layers';
import { fetchStored } from '~/core/trackMap/storedMap';

export type ScreenKind = 'desktop' | 'mobile';

/** Another picture for one kind of screen, with its size: the page becomes as large where it scrolls. */
export async function pictureFor(kind: ScreenKind, picture: string): Promise<Partial<BackgroundAttributes>> {
  const { width, height } = await getImageSize(picture);
  return kind === 'desktop'
    ? { desktopBgBinary: picture, desktopBgWidth: width, desktopBgHeight: height }
    : { mobileBgBinary: picture, mobileBgWidth: width, mobileBgHeight: height };
}

const asPicture = (file: Blob | undefined) => (file ? fileToDataUrl(file) : '');

export async function backgroundOf(desktop: Blob | undefined, mobile: Blob | undefined) {
  const layer = newTrackLayer('background');
  const pictures = await Promise.all([
    pictureFor('desktop', await asPicture(desktop)),
    pictureFor('mobile', await asPicture(mobile)),
  ]);
  return { ...layer, attr: Object.assign(layer.attr, ...pictures) as BackgroundAttributes };
}

/** What every map has; companies decide how it begins to tell its dates. */
export function settingsOf(showBrieflyInfo: boolean, customCss = '') {
  const layer = newTrackLayer('trackConfig');
  return { ...layer, attr: { showBrieflyInfo, customCss } };
}

/** A map without pins on the platform's own pictures; without these on none, since people bring their own. */
export async function newDesign(showBrieflyInfo: boolean): Promise<TrackLayer[]> {
  const folder = `${appConfig().s3.BASE_BUCKET_URL}/_base/trackeditor`;
  const [desktop, mobile] = await Promise.all(
    ['bg_desktop.jpg', 'bg_mobile.jpg'].map((name) => fetchStored(folder, name).catch(() => undefined)),
  );
  return addTrackLayer(addTrackLayer([], settingsOf(showBrieflyInfo)), await backgroundOf(desktop, mobile));
}
