/*
 * Sends a picture to the upload service as form fields and shows the outcome as a notice. A
 * response counts as success only if both its status and its body say so. Failures of the request
 * and refusals by the service end in the same error notice, and the promise rejects, so callers
 * must handle that as well.
 */
import { webServiceRequest } from '../http/httpClients';
import { addNotificationError, addNotificationSuccess } from '../notices';
import type { AppThunk } from '../store/store';
import { updateAvatarTimestamp } from '../store/ui';

const UPLOADED = 'Upload realizado com sucesso!';
const NOT_UPLOADED = 'Não foi possível enviar sua foto, tente novamente mais tarde.';

/** As the service writes it. */
const SUCCESS = 'sucess="true"';

/** Replaces somebody's picture by another, given as a data address; every picture on screen follows. */
export const uploadUserPhotoAsync =
  (
    customerId: string,
    userId: string | number,
    image: string,
    fileType = 'jpeg',
    fileName = '',
  ): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const data = new FormData();
    data.append('customerId', customerId);
    data.append('userId', String(userId));
    data.append('image', image);
    data.append('filetype', fileType);
    data.append('fileName', fileName);
    data.append('returnFormat', 'json');
    try {
      const answer = await webServiceRequest(
        { url: '/fileUpload/UserPhotoUploader.ashx', method: 'post', data },
        getState,
      );
      const text = typeof answer.data === 'string' ? answer.data : JSON.stringify(answer.data);
      // Throwing inside the `try` sends a refusal down the same path as a failed request.
      if (answer.status !== 200 || !text.includes(SUCCESS)) throw new Error(NOT_UPLOADED);
      dispatch(addNotificationSuccess(UPLOADED));
      // Comes after the check, so a refused upload leaves the timestamp as it was.
      dispatch(updateAvatarTimestamp());
      return answer.data;
    } catch (error) {
      dispatch(addNotificationError(NOT_UPLOADED));
      // Passed on after the notice, so that the caller doesn't take the upload for done.
      throw error;
    }
  };
