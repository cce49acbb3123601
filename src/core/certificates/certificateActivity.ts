import { createSelector } from '@reduxjs/toolkit';
import { saveRecord } from '../http/saves';
import { defineLoad } from '../loads/defineLoad';
import { clearEntity, selectResult } from '../store/entities';
import type { StoreState } from '../store/store';
import type { CertificateTemplate } from './certificates';

type Id = string | number;

/** What an activity's certificate shows. */
export interface ActivityCertificate {
  certificate_id: number;
  certificate_title: string;
  activity_id: number;
  /** markup with placeholders; the second is the programme on the back */
  text: string;
  text_verse: string;
  image_background: string;
  image_background_verse: string;
  enable_linkedin_button: boolean;
  enable_qrcode?: boolean;
  qrcode_position_id?: number;
  certificate_additional_field_text?: string;
}

/** Settings of an activity that gives a certificate; its editor adds the fields that it edits. */
export interface CertificateActivityRecord {
  activity_id: number;
  /** markup */
  statement?: string;
  /** one element */
  activity_certificate?: ActivityCertificate[];
  skill_id?: number | string | null;
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    activityTypeCertificate: ResultBody<CertificateActivityRecord & Partial<CertificateTemplate>>;
  }
}

const address = (customerId: Id) => `/${customerId}/activities/certificate`;

export const loadActivityTypeCertificate = defineLoad({
  entity: 'activityTypeCertificate',
  request: (customerId: Id, activityId: Id) => ({
    url: `${address(customerId)}/${activityId}`,
    shouldCamelizeKeys: false,
  }),
});

/**
 * The loaded activity with what its certificate shows; its editor may have begun with a template instead, which gives
 * the same fields.
 */
export const selectActivityCertificate = createSelector(
  [(state: StoreState) => selectResult(state, 'activityTypeCertificate')],
  (record) => {
    const [own] = record?.activity_certificate ?? [];
    if (!own) {
      return {
        ...record,
        certificate_title: record?.title,
        image_background: record?.background_url,
        image_background_verse: record?.verse_background_url,
        enable_linkedin_button: true,
      };
    }
    const { certificate_id, certificate_title, text, text_verse } = own;
    const { image_background, image_background_verse, enable_linkedin_button } = own;
    return {
      ...record,
      ...{ certificate_id, certificate_title, text, text_verse },
      ...{ image_background, image_background_verse, enable_linkedin_button },
      skills_activities: [{ skill_id: Number(record?.skill_id) }],
    };
  },
);

export const clearActivityTypeCertificate = () => clearEntity('activityTypeCertificate');

/** Creates the activity, or updates the one that the record names. */
export const postOrPutActivityTypeCertificateAsync = (
  record: Partial<CertificateActivityRecord> & { customerId: Id },
) => saveRecord<CertificateActivityRecord>(address(record.customerId), record.activity_id, record);
