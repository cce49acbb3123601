import { tellFailure } from '~/core/http/failureMessages';
import { serverlessRequest } from '~/core/http/httpClients';
import { tellSaved } from '~/core/http/saves';
import { loadInstanceColors } from '~/core/instance/loads';
import { putInstanceColors } from '~/core/instance/saves';
import { selectIdentity, selectSession } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { instanceColorPalettes, type PaletteName } from '~/data/colorPalettes';
import { savePictures } from './savePictures';

/** What a company's web site looks like. */
export interface SiteLook {
  /** the logo's place in the company's folder; none where the site shows no logo */
  logoPath?: string | null;
  /** one of our palettes */
  closestTheme: string;
}

const isPalette = (name: string): name is PaletteName => Object.hasOwn(instanceColorPalettes, name);

const FAILED = 'vyx.admin.CustomizeWithZenu.Failed';

/** Finds that out. Rejects after it has told why not. */
export const askForLook =
  (url: string): AppThunk<Promise<SiteLook>> =>
  async (dispatch, getState) => {
    const { customerId, accessToken } = selectSession(getState());
    try {
      const { data } = await serverlessRequest<SiteLook>(
        {
          url: 'branding/theme/competition',
          method: 'post',
          data: { url, customerId, authToken: `Bearer ${accessToken}` },
        },
        getState,
      );
      return data;
    } catch (error) {
      await dispatch(tellFailure(error, FAILED));
      throw error;
    }
  };

/** Dresses the platform in the colours and with the logo of the company's web site. */
export const wearSite =
  (url: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { closestTheme, logoPath } = await dispatch(askForLook(url));
    if (!isPalette(closestTheme)) {
      await dispatch(tellFailure(undefined, FAILED));
      throw new Error(`There are no colours called ${closestTheme}.`);
    }
    const colors = Object.entries(instanceColorPalettes[closestTheme].colors).map(([key, value]) => ({
      key,
      // Pages that were made for this want all six digits.
      value: value === 'fff' ? 'ffffff' : value,
    }));
    await dispatch(putInstanceColors(customerId, colors, { silent: true }));
    dispatch(loadInstanceColors(customerId));
    if (logoPath) {
      const pictures = { name: logoPath, profileLogo: logoPath, faviconInstance: logoPath };
      await dispatch(savePictures(customerId, pictures));
    } else await dispatch(tellSaved());
  };
