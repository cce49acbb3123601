import { MAX_TAKE } from '~/data/listConstants';
import { defineLoad } from '../requests/defineLoad';
import { byIdOrFirst } from '../requests/lists';
import { clearEntity, selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** A certificate template, as learners' pages use it. */
export interface Certificate {
  certificateId: number;
  name: string;
  title?: string;
  /** HTML with placeholders */
  text?: string;
  isDefault?: boolean;
  status?: boolean;
}

/** A certificate template, as its editor loads and saves it. */
export interface CertificateTemplate {
  certificate_id: number;
  /** name in the administration */
  name: string;
  title: string;
  /** HTML with placeholders */
  text: string;
  /** background of the front: an address, or a file name in the company's folder for certificates */
  background_url: string;
  /** address of the back's background */
  verse_background_url: string;
  /** true to print a QR code that leads to the certificate's public page */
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

/** Loads some of the company's certificate templates. */
export const loadCertificates = defineLoad({
  entity: 'certificates',
  failureReport: 'Erro no certificatesAction /certificates Error: ',
  // `_component` only names the caller in error logs.
  request: (customerId: Id, skip: number, take: number, search?: string, _component?: string) =>
    certificatesRequest(customerId, skip, take, search),
});

/**
 * Loads templates for a list in the administration. The store keeps them apart, so that searching the list
 * does not change the learner's page behind it.
 */
export const loadListedCertificates = defineLoad({
  entity: 'certificates__inList',
  request: (customerId: Id, search?: string) => certificatesRequest(customerId, 0, MAX_TAKE, search),
});

/** Loads all templates for a learner's page, and tries again until it succeeds. */
export const loadCertificatesOfLearner = defineLoad({
  entity: 'certificates',
  request: (customerId: Id) => ({ ...certificatesRequest(customerId, 0, MAX_TAKE), isPersistent: true }),
});

export const clearCertificates = () => clearEntity('certificates');

export const selectCertificates = (state: StoreState) => selectResults(state, 'certificates');

export const pickCertificate = (certificates: Certificate[], certificateId: Id) =>
  byIdOrFirst(certificates, 'certificateId', certificateId);
