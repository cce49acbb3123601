import { storedFileAddress } from '../files/fileAddresses';

export const CERTIFICATE_FOLDER = 'certificados';

/**
 * The address of a certificate's background picture. Some certificates are stored with the full address,
 * others only with the file name.
 */
export const backgroundAddress = (customerId: string, file: string) =>
  /^https?:/.test(file) ? file : storedFileAddress(`${customerId}/${CERTIFICATE_FOLDER}`, file);
