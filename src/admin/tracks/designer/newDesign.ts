import { addTrackLayer } from '~/admin/tracks/designer/layerList';
import { appConfig } from '~/core/config';
import { fileToDataUrl, getImageSize } from '~/core/files/readFile';
import { newTrackLayer } from '~/core/trackMap/catalogue';
import type { BackgroundAttributes, TrackLayer } from '~/core/trackMap/layers';
import { fetchStored } from '~/core/trackMap/storedMap';

type ScreenKind = 'desktop' | 'mobile';

/**
 * Attributes of the map for a new background picture on large screens or on phones, including the picture's
 * size.
 */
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

/** The settings of a map. `showBrieflyInfo` shows the modules' dates as the number of days left. */
export function settingsOf(showBrieflyInfo: boolean, customCss = '') {
  const layer = newTrackLayer('trackConfig');
  return { ...layer, attr: { showBrieflyInfo, customCss } };
}

/**
 * A new map without pins. If the platform's background pictures can't be loaded, the map has no background.
 */
export async function newDesign(showBrieflyInfo: boolean): Promise<TrackLayer[]> {
  const folder = `${appConfig().s3.BASE_BUCKET_URL}/_base/trackeditor`;
  const [desktop, mobile] = await Promise.all(
    ['bg_desktop.jpg', 'bg_mobile.jpg'].map((name) => fetchStored(folder, name).catch(() => undefined)),
  );
  return addTrackLayer(addTrackLayer([], settingsOf(showBrieflyInfo)), await backgroundOf(desktop, mobile));
}
