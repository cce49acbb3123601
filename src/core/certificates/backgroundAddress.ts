import { storedFileAddress } from '../files/fileAddresses';

export const CERTIFICATE_FOLDER = 'certificados';

/** The address of a background, which older records and new uploads know by its file's name alone. */
export const backgroundAddress = (customerId: string, file: string) =>
  /^https?:/.test(file) ? file : storedFileAddress(`${customerId}/${CERTIFICATE_FOLDER}`, file);
