import { type RequestConfig, webServiceRequest } from '~/core/http/httpClients';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { tellLegacyFailure } from '~/core/requests/failureMessages';
import type { AppThunk } from '~/core/store/store';
import { updateAvatarTimestamp } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';

/** Matches the service's spelling of "success" in XML and in JSON. */
const SUCCESS = /\bsucess\W+true\b/;

interface PhotoFile {
  fileType?: string;
  fileName?: string;
  /** translation key of the text that confirms the upload */
  successKey?: string;
}

/** Uploads a person's new picture, a data URL. Pages that show the old one load the new one at once. */
export const uploadUserPhotoAsync =
  (
    customerId: string,
    userId: string | number,
    image: string,
    { fileType = 'jpeg', fileName = '', successKey = 'vyx.ui.photouploaded' }: PhotoFile = {},
  ): AppThunk<Promise<string>> =>
  async (dispatch, getState) => {
    const data = new FormData();
    data.append('customerId', customerId);
    data.append('userId', String(userId));
    data.append('image', image);
    data.append('filetype', fileType);
    data.append('fileName', fileName);
    data.append('returnFormat', 'json');
    const request: RequestConfig = {
      url: '/fileUpload/UserPhotoUploader.ashx',
      method: 'post',
      data,
      responseType: 'text',
    };
    try {
      const response = await webServiceRequest<string>(request, getState);
      if (response.status !== 200 || !SUCCESS.test(response.data))
        throw new Error('The service did not take the picture.');
      dispatch(addNotificationSuccess(await dispatch(translateAsync(successKey))));
      dispatch(updateAvatarTimestamp());
      return response.data;
    } catch (error) {
      await dispatch(tellLegacyFailure(error, 'vyx.ui.photonotuploaded'));
      throw error;
    }
  };
