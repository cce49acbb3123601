import { saveRecord } from '../http/saves';
import { defineLoad } from '../loads/defineLoad';
import { clearEntity } from '../store/entities';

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
}

declare module '../store/entityBodies' {
  interface EntityBodies {
    activityTypeCertificate: ResultBody<CertificateActivityRecord>;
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

export const clearActivityTypeCertificate = () => clearEntity('activityTypeCertificate');

/** Creates the activity, or updates the one that the record names. */
export const postOrPutActivityTypeCertificateAsync = (
  record: Partial<CertificateActivityRecord> & { customerId: Id },
) => saveRecord<CertificateActivityRecord>(address(record.customerId), record.activity_id, record);
