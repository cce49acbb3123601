import { MAX_TAKE } from '~/data/listConstants';
import { defineLoad } from '../loads/defineLoad';
import { byIdOrFirst } from '../loads/lists';
import { clearEntity, selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** The picture and text of a certificate, before a name is put into it. */
export interface Certificate {
  certificateId: number;
  name: string;
  title?: string;
  /** markup with placeholders */
  text?: string;
  isDefault?: boolean;
  status?: boolean;
}

/** The same as its editor reads and saves it. */
export interface CertificateTemplate {
  certificate_id: number;
  /** by which administrators know it */
  name: string;
  title: string;
  /** markup with placeholders */
  text: string;
  /** the name of a file in the company's folder for them, or an address */
  background_url: string;
  /** an address */
  verse_background_url: string;
  /** shows the way to the certificate's public page */
  enable_qrcode: boolean;
  qrcode_position_id: number;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    certificates: ListBody<Certificate>;
    certificates__inList: ListBody<Certificate>;
    certificate: ResultBody<CertificateTemplate>;
  }
}

const certificatesRequest = (customerId: Id, skip: number, take: number, search?: string) => ({
  url: `/${customerId}/certificates`,
  params: { skip, take, search },
});

/** The component is named in error reports. */
export const loadCertificates = defineLoad({
  entity: 'certificates',
  failureReport: 'Erro no certificatesAction /certificates Error: ',
  request: (customerId: Id, skip: number, take: number, search?: string, _component?: string) =>
    certificatesRequest(customerId, skip, take, search),
});

/** The same for the administration's list, which learners' pages beneath it do without. */
export const loadListedCertificates = defineLoad({
  entity: 'certificates__inList',
  request: (customerId: Id, search?: string) => certificatesRequest(customerId, 0, MAX_TAKE, search),
});

/** All of them for a learner, who would not miss them and ask again. */
export const loadCertificatesOfLearner = defineLoad({
  entity: 'certificates',
  request: (customerId: Id) => ({ ...certificatesRequest(customerId, 0, MAX_TAKE), isPersistent: true }),
});

export const clearCertificates = () => clearEntity('certificates');

export const selectCertificates = (state: StoreState) => selectResults(state, 'certificates');

export const pickCertificate = (certificates: Certificate[], certificateId: Id) =>
  byIdOrFirst(certificates, 'certificateId', certificateId);
