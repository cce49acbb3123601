import { delay } from 'es-toolkit';
import { saveFile } from '~/core/files/saveFile';
import { tellFailure } from '~/core/requests/failureMessages';
import type { AppThunk } from '~/core/store/store';

const DRAWING_MS = 100;

/**
 * Removes the browser's margins, which the page doesn't have either. Otherwise, Firefox draws them in the
 * picture.
 */
function removeMargins(picture: SVGSVGElement) {
  const style = document.createElement('style');
  style.textContent = 'h1, h2, h3, p, ul, ol { margin: 0 }';
  picture.prepend(style);
}

/** Downloads a picture of an element on the page. */
export const downloadElementScreenshot =
  (element: HTMLElement): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const { domToBlob } = await import('modern-screenshot');
      // Wait for charts that have just become visible and are still being drawn.
      await delay(DRAWING_MS);
      const picture = await domToBlob(element, {
        type: 'image/jpeg',
        scale: 1,
        backgroundColor: '#fff',
        onCreateForeignObjectSvg: removeMargins,
      });
      saveFile(picture, 'download.jpg');
    } catch (error) {
      console.error(error);
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
