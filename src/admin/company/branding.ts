import { serverlessRequest } from '~/core/http/httpClients';
import { loadInstanceColors } from '~/core/instance/loads';
import { putInstanceColors } from '~/core/instance/saves';
import { tellFailure } from '~/core/requests/failureMessages';
import { tellSaved } from '~/core/requests/saves';
import { selectIdentity, selectSession } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { instanceColorPalettes, type PaletteName } from '~/data/colorPalettes';
import { savePictures } from './savePictures';

/** Colours and logo found on a company's web site. */
export interface SiteLook {
  /** path of the logo in the company's folder; missing if the site shows no logo */
  logoPath?: string | null;
  /** name of the palette that is closest to the site's colours */
  closestTheme: string;
}

const isPalette = (name: string): name is PaletteName => Object.hasOwn(instanceColorPalettes, name);

const FAILED = 'vyx.admin.CustomizeWithZenu.Failed';

/**
 * Fetches the colours and the logo of a web site. After a failure, shows an error notice and rejects.
 */
export const fetchLook =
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

/** Gives the platform the colours and the logo of the company's web site. */
export const wearSite =
  (url: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const { closestTheme, logoPath } = await dispatch(fetchLook(url));
    if (!isPalette(closestTheme)) {
      await dispatch(tellFailure(undefined, FAILED));
      throw new Error(`There are no colours called ${closestTheme}.`);
    }
    const colors = Object.entries(instanceColorPalettes[closestTheme].colors).map(([key, value]) => ({
      key,
      // Some company pages can't read the short form of a colour.
      value: value === 'fff' ? 'ffffff' : value,
    }));
    await dispatch(putInstanceColors(customerId, colors, { silent: true }));
    dispatch(loadInstanceColors(customerId));
    if (logoPath) {
      const pictures = { name: logoPath, profileLogo: logoPath, faviconInstance: logoPath };
      await dispatch(savePictures(customerId, pictures));
    } else await dispatch(tellSaved());
  };
