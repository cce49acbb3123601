import { createSelector } from '@reduxjs/toolkit';
import { defineLoad } from '../requests/defineLoad';
import { clearEntity, selectResult } from '../store/entities';
import type { StoreState } from '../store/store';

type Id = string | number;

/** Content of the certificate that an activity gives. */
export interface ActivityCertificate {
  certificate_id: number;
  certificate_title: string;
  activity_id: number;
  /** HTML with placeholders; `text_verse` is the course content on the back */
  text: string;
  text_verse: string;
  image_background: string;
  image_background_verse: string;
  enable_linkedin_button?: boolean;
  enable_qrcode?: boolean;
  qrcode_position_id?: number;
  certificate_additional_field_text?: string;
  /** true to send learners an e-mail when the certificate is available */
  enable_send_notification_certificate_available?: boolean;
}

/** Settings of an activity that gives a certificate. */
interface CertificateActivityRecord {
  activity_id: number;
  /** HTML */
  statement?: string;
  /** always a list with one entry */
  activity_certificate?: ActivityCertificate[];
  skill_id?: number | string | null;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    activityTypeCertificate: ResultBody<CertificateActivityRecord>;
  }
}

export const loadActivityTypeCertificate = defineLoad({
  entity: 'activityTypeCertificate',
  request: (customerId: Id, activityId: Id) => ({
    url: `/${customerId}/activities/certificate/${activityId}`,
    shouldCamelizeKeys: false,
  }),
});

/** Settings of the loaded activity. `enable_linkedin_button` is true if they contain no certificate. */
export const selectActivityCertificate = createSelector(
  [(state: StoreState) => selectResult(state, 'activityTypeCertificate')],
  (record) => {
    const [certificate] = record?.activity_certificate ?? [];
    return { ...record, enable_linkedin_button: !certificate || certificate.enable_linkedin_button === true };
  },
);

export const clearActivityTypeCertificate = () => clearEntity('activityTypeCertificate');
