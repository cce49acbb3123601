import { delay } from 'es-toolkit';
import { saveFile } from '~/core/files/saveFile';
import { tellFailure } from '~/core/requests/failureMessages';
import type { AppThunk } from '~/core/store/store';

const DRAWING_MS = 100;

/** Downloads a picture of an element on the page. */
export const downloadElementScreenshot =
  (element: HTMLElement): AppThunk<Promise<void>> =>
  async (dispatch) => {
    try {
      const { domToBlob } = await import('modern-screenshot');
      // Wait for charts that have just become visible and are still being drawn.
      await delay(DRAWING_MS);
      const picture = await domToBlob(element, { type: 'image/jpeg', scale: 1, backgroundColor: '#fff' });
      saveFile(picture, 'download.jpg');
    } catch (error) {
      console.error(error);
      await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
