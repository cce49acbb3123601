import { MAX_TAKE } from '~/data/listConstants';
import { appConfig } from '../config';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notifications/notices';
import { defineLoad } from '../requests/defineLoad';
import { query } from '../requests/queries';
import { save } from '../requests/saves';
import { selectIdentity } from '../store/auth';
import { clearEntity, selectResults } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';
import { translateAsync } from '../translation/translate';

type Id = string | number;

/** Kind of source that a certificate is for: a track, a module or an activity. */
export type CertificateSourceId = 'TR' | 'RD' | 'AT';

export interface CertificateSource {
  entityTypeId: CertificateSourceId;
  entityId: Id;
}

export const CertificateStatus = { active: 1, expired: 2, annulled: 3 } as const;

/** A certificate that a person has earned. */
export interface UserCertificate {
  /** id in the public address; everybody who knows it can read the certificate */
  user_certificate_guid: string;
  source_id: CertificateSourceId;
  status_id: number;
  certificate_id: number | null;
  competition_id: number;
  track_id: number | null;
  round_id: number | null;
  activity_id: number | null;
  issue_date: string;
  start_date: string;
  end_date: string;
  expiration_date: string | null;
  /** in seconds */
  access_time: number;
}

/** A certificate with everything that is printed on it. */
export interface UserCertificateDetail extends UserCertificate {
  customer_id: string;
  certificate?: {
    certificate_id: number;
    title?: string;
    text?: string;
    background_url?: string;
    verse_background_url?: string;
    enable_qrcode?: boolean;
    qrcode_position_id?: number;
  };
  competition?: { competition_id: number; name: string };
  track?: CertifiedCourse & { track_id: number };
  round?: CertifiedCourse & { round_id: number };
  activity?: { certificate_title?: string; certificate_additional_field_text?: string; text_verse?: string };
  user?: { user_id: number; login: string; name: string; document?: string };
}

interface CertifiedCourse {
  name: string;
  /** in minutes */
  workload?: number | string;
  additional_field_text?: string;
  program_content?: string;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    userCertificates: ListBody<UserCertificate>;
  }
}

const listAddress = (customerId: Id, userId: Id) => `/${customerId}/certificates/user/${userId}`;

const listRequest = (customerId: Id, userId: Id, skip = 0, take = 10) => ({
  url: listAddress(customerId, userId),
  params: { skip, take },
});

/**
 * Loads all certificates of a person. Shows no error message, because the pages that use them also work
 * without.
 */
export const loadOwnCertificates = defineLoad({
  entity: 'userCertificates',
  request: (customerId: Id, userId: Id) => ({
    ...listRequest(customerId, userId, 0, MAX_TAKE),
    shouldCamelizeKeys: false,
    disableErrorMessage: true,
  }),
});

export const clearUserCertificates = () => clearEntity('userCertificates');

export const selectUserCertificates = (state: StoreState) => selectResults(state, 'userCertificates');

/**
 * Loads a person's certificates. Rejects if the list cannot be read, so that a failure does not look like an
 * empty list.
 */
export const loadUserCertificatesAsync =
  (
    customerId: Id,
    userId: Id,
    skip?: number,
    take?: number,
    notices?: { silent: boolean },
  ): AppThunk<Promise<UserCertificate[]>> =>
  async (dispatch) => {
    const request = listRequest(customerId, userId, skip, take);
    return (await dispatch(query<{ results?: UserCertificate[] }>(request, notices))).results ?? [];
  };

/** Loads a certificate, also for visitors. Undefined if it does not exist. */
export const loadUserCertificateAsync =
  (guid: string, notices?: { silent: boolean }): AppThunk<Promise<UserCertificateDetail | undefined>> =>
  async (dispatch) => {
    const url = `/certificates/guid/${encodeURIComponent(guid)}`;
    return (await dispatch(query<{ result?: UserCertificateDetail }>({ url }, notices))).result;
  };

type NewUserCertificate = Partial<UserCertificate> & { customerId: Id; userId: Id };

/** Requests a certificate. The service decides whether the person gets it, and its date. */
export const postOrPutUserCertificateAsync = (certificate: NewUserCertificate, silent = false) =>
  save(
    {
      url: `${listAddress(certificate.customerId, certificate.userId)}/`,
      method: 'post',
      data: certificate,
    },
    { silent },
  );

const ID_FIELDS = { TR: 'track_id', RD: 'round_id', AT: 'activity_id' } as const;

const certificatesFor = (certificates: UserCertificate[], { entityTypeId, entityId }: CertificateSource) =>
  certificates.filter(
    (certificate) =>
      certificate.source_id === entityTypeId && sameId(certificate[ID_FIELDS[entityTypeId]], entityId),
  );

const isValid = ({ status_id }: UserCertificate) => status_id === CertificateStatus.active;

/** Whether a certificate was issued, but no longer counts, and no new one has replaced it. */
export function isCertificateOver(certificates: UserCertificate[], source: CertificateSource): boolean {
  const issued = certificatesFor(certificates, source);
  return issued.length > 0 && !issued.some(isValid);
}

/** The guid of the learner's valid certificate. Administrators can also ask for another person's. */
export const getUserCertificateGuid =
  (
    source: CertificateSource,
    ownerId?: Id,
    notices?: { silent: boolean },
  ): AppThunk<Promise<string | undefined>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const certificates = await dispatch(
      loadUserCertificatesAsync(customerId, ownerId ?? userId, 0, MAX_TAKE, notices),
    );
    return certificatesFor(certificates, source).find(isValid)?.user_certificate_guid;
  };

export const certificateAddress = (guid: string) =>
  `${appConfig().application.BASE_FRONT_URL}/#/certificates/${guid}`;

/** Finds the learner's certificate after a press on a button. Shows a notice if there is none. */
export const findCertificateGuid =
  (source: CertificateSource): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const guid = await dispatch(getUserCertificateGuid(source));
    if (!guid) dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.nocertificate'))));
    return guid;
  };

export const getUserCertificateUrl =
  (source: CertificateSource): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const guid = await dispatch(findCertificateGuid(source));
    return guid && certificateAddress(guid);
  };
