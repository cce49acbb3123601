import { storedFileAddress } from '../files/fileAddresses';

export const CERTIFICATE_FOLDER = 'certificados';

/** Some records hold a background's full address, others only its file name. */
export const backgroundAddress = (customerId: string, file: string) =>
  /^https?:/.test(file) ? file : storedFileAddress(`${customerId}/${CERTIFICATE_FOLDER}`, file);
