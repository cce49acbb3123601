import { byIdOrFirst } from '../lists';
import { defineLoad } from '../loads/defineLoad';
import { clearEntity, selectResult, selectResults } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** The picture and text of a certificate, before a name is put into it. */
export interface Certificate {
  certificateId: number;
  name: string;
  isDefault?: boolean;
  status?: boolean;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    certificates: ListBody<Certificate>;
    certificate: ResultBody<Certificate>;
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

/** The same templates where activity editors list activities. */
export const loadCertificatesAsActivity = defineLoad({ entity: 'activities', request: certificatesRequest });

export const clearCertificates = () => clearEntity('certificates');

export const selectCertificates = (state: StoreState) => selectResults(state, 'certificates');

const NO_RECORD: Partial<Certificate> = {};

export const selectCertificate = (state: StoreState): Partial<Certificate> =>
  selectResult(state, 'certificate') ?? NO_RECORD;

export const pickCertificate = (certificates: Certificate[], certificateId: Id) =>
  byIdOrFirst(certificates, 'certificateId', certificateId);
