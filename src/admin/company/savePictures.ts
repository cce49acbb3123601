import { fileNameOf } from '~/core/files/fileNames';
import { loadInstanceSettingsLogo } from '~/core/instance/loads';
import type { InstanceLogo } from '~/core/instance/selectors';
import { type SaveNotices, save } from '~/core/requests/saves';
import type { ResultBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { oneByOne } from '~/core/time/oneByOne';
import { changeStored } from '../kit/changeStored';

export type CompanyPictures = Partial<Omit<InstanceLogo, 'logoId'>>;

/**
 * Sends all pictures, since the service replaces the whole record. It expects their paths in the company's
 * folder.
 */
const putPictures = (customerId: string, logo: InstanceLogo, notices?: SaveNotices) =>
  save(
    {
      url: `/${customerId}/infos/logo/${logo.logoId}`,
      method: 'put',
      data: {
        name: fileNameOf(logo.name ?? ''),
        background_login: fileNameOf(logo.backgroundLogin ?? ''),
        profile_logo: fileNameOf(logo.profileLogo ?? ''),
        favicon_instance: fileNameOf(logo.faviconInstance ?? ''),
      },
    },
    notices,
  );

const inTurn = oneByOne();

/**
 * Changes some of the company's pictures, which pages show at once. Saves run one after the other, because
 * each sends the whole record and must include earlier changes.
 */
export const savePictures =
  (customerId: string, pictures: CompanyPictures, notices?: SaveNotices): AppThunk<Promise<void>> =>
  (dispatch) =>
    inTurn(async () => {
      const load = loadInstanceSettingsLogo(customerId);
      await dispatch(
        changeStored({
          load,
          find: ({ result }: ResultBody<InstanceLogo>) => result,
          change: () => pictures,
          save: (logo) => putPictures(customerId, logo, notices),
        }),
      );
      await dispatch(load);
    });
