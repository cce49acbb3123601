import { fileNameOf } from '~/core/files/fileNames';
import { logFailure } from '~/core/log';

type DeleteFile = (
  customerId: string,
  folder: string,
  fileName: string,
  showSuccess: boolean,
) => Promise<unknown>;

/**
 * Deletes an uploaded file that no saved record uses. The file's address must contain the company's folder.
 */
export async function deleteReplacedFile(
  customerId: string,
  address: string,
  deleteFile: DeleteFile,
  onDeleted: () => void,
) {
  const [, ...below] = address.split(`${customerId}/`);
  const path = below.join(`${customerId}/`);
  const folder = path.slice(0, Math.max(path.lastIndexOf('/'), 0));
  try {
    if (!path) throw new Error(`${address} is no file of ${customerId}.`);
    await deleteFile(customerId, folder, fileNameOf(path), false);
    onDeleted();
  } catch (error) {
    logFailure(error);
  }
}
