/*
 * Describes the form for activities of type `certificado` and converts between the stored shape
 * and the form's flat one. A stored activity keeps its certificate as the first entry of
 * `activity_certificate`. `read` lifts the fields named in `FIELDS` from there to the top level,
 * where the inputs edit them, and `clean` packs the same fields back into a list with one entry.
 * `Preview` builds its sample from the form's current values, without going through `clean`. A new
 * certificate input therefore needs its name in `FIELDS`, or it is neither read from the
 * certificate nor written to it.
 */
import { pick } from 'es-toolkit';
import { useFormContext } from 'react-hook-form';
import { backgroundAddress } from '~/core/certificates/backgroundAddress';
import type { ActivityCertificate } from '~/core/certificates/certificateActivity';
import { backgroundField, useSizeHelp } from '../../certificates/backgrounds';
import { CertificatePreview } from '../../certificates/CertificatePreview';
import { qrcodePlace, qrcodePlaces, qrcodeSwitch, TOP_RIGHT } from '../../certificates/qrcode';
import { requiredValidator } from '../../kit/form/requiredValidator';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { STORED } from '../commonElements';
import { CertificateTemplateSelect } from './CertificateTemplateSelect';

/** Fields of the activity's certificate that the form edits. */
const FIELDS = [
  'certificate_id',
  'certificate_title',
  'text',
  'text_verse',
  'image_background',
  'image_background_verse',
  'enable_linkedin_button',
  'enable_qrcode',
  'qrcode_position_id',
  'certificate_additional_field_text',
  'enable_send_notification_certificate_available',
] satisfies (keyof ActivityCertificate)[];

/**
 * `useProps` takes a hook without arguments, so this and the next constant each bind `useSizeHelp`
 * to one text. Being defined outside any component, they stay the same function on every render.
 */
const useFrontHelp = () => useSizeHelp('vyx.admin.ActivityFormCertificate.BackgroundHelp');
const useBackHelp = () => useSizeHelp('vyx.admin.ActivityFormCertificate.CertificateBackBackgroundHelp');

/**
 * Certificate fields are spread after the activity, so they win over activity fields of the same
 * name. If there is no certificate, `pick` gets an empty object and adds nothing, and the
 * activity's own values remain. The code's position is the exception: it comes from the
 * certificate or else becomes `TOP_RIGHT`. `||` makes 0 or an empty text fall back too, not just a
 * missing value.
 */
function read(activity: ActivityValues): ActivityValues {
  const certificate: Partial<ActivityCertificate> = pick(activity.activity_certificate?.[0] ?? {}, FIELDS);
  return {
    ...activity,
    ...certificate,
    qrcode_position_id: certificate.qrcode_position_id || TOP_RIGHT,
  };
}

/** Shows the certificate with sample data. */
function Preview() {
  // `getValues` reads the form without subscribing to it, so typing in other fields does not
  // render this component again.
  const { getValues } = useFormContext<ActivityValues>();
  function certificateInForm() {
    const values = getValues();
    // The preview wants two records, so the flat values are split again: `text` goes to the
    // certificate, `text_verse` to the activity, and the title to both, under different names. A
    // certificate without an id gets 0. `Number` is needed because a choice in a form may arrive
    // as text: '3' becomes 3, and 3 stays 3.
    return {
      source_id: 'AT' as const,
      certificate: {
        certificate_id: values.certificate_id ?? 0,
        title: values.certificate_title,
        text: values.text,
        background_url: values.image_background,
        verse_background_url: values.image_background_verse,
        enable_qrcode: values.enable_qrcode,
        qrcode_position_id: Number(values.qrcode_position_id),
      },
      activity: pick(values, ['certificate_title', 'certificate_additional_field_text', 'text_verse']),
    };
  }
  // `certificateInForm` is handed over uncalled, so the values are gathered when the preview asks
  // for them and not at each render.
  return (
    <CertificatePreview
      label="vyx.admin.ActivityFormCertificate.SeePreview"
      title="vyx.admin.ActivityFormCertificate.LblPreviewTitle"
      read={certificateInForm}
    />
  );
}

/** An activity that gives each learner a certificate. */
export default activityEditor({
  type: 'certificado',
  hasShortStatement: true,
  common: {
    workload: false,
    comments: false,
    skill_id: { label: 'vyx.admin.editor.LabelSkill', help: 'vyx.admin.editor.LabelSkillHelp' },
  },
  compressesPicture: true,
  first: [{ tab: 'basic', component: CertificateTemplateSelect }],
  basic: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'certificate_title',
      label: 'vyx.admin.ActivityFormCertificate.CertificateTitle',
      help: 'vyx.admin.ActivityFormCertificate.CertificateTitleHelp',
      placeholder: 'vyx.admin.ActivityFormCertificate.CertificateTitlePlaceholder',
      maxLength: 30,
    },
    {
      tab: 'basic',
      type: 'RichText',
      name: 'text',
      label: 'vyx.admin.ActivityFormCertificate.Text',
      help: 'vyx.admin.ActivityFormCertificate.TextHelper',
      required: true,
    },
    {
      tab: 'basic',
      type: 'RichText',
      name: 'text_verse',
      label: 'vyx.admin.ActivityFormCertificate.ProgrammaticContent',
    },
    {
      tab: 'basic',
      type: 'InputText',
      name: 'certificate_additional_field_text',
      label: 'vyx.admin.ActivityFormCertificate.AdditionalFieldText',
      maxLength: 100,
    },
    {
      ...backgroundField,
      tab: 'basic',
      name: 'image_background',
      label: 'vyx.admin.ActivityFormCertificate.Background',
      useProps: useFrontHelp,
      called: 'background',
      required: true,
    },
    {
      ...backgroundField,
      tab: 'basic',
      name: 'image_background_verse',
      label: 'vyx.admin.ActivityFormCertificate.CertificateBackBackground',
      useProps: useBackHelp,
      called: 'background',
      // A text on the back of the certificate needs a background picture there.
      check: ({ text_verse, image_background_verse }) =>
        text_verse ? requiredValidator(image_background_verse) : undefined,
    },
    {
      ...qrcodeSwitch,
      tab: 'basic',
      customClass: 'ActivityFormCertificate__enable-qrcode',
      label: 'vyx.admin.ActivityFormCertificate.EnableQRCode',
      help: 'vyx.admin.ActivityFormCertificate.EnableQRCodeHelp',
    },
    {
      ...qrcodePlace,
      tab: 'basic',
      customClass: 'ActivityFormCertificate__qrcode-position-id',
      label: 'vyx.admin.ActivityFormCertificate.QRCodePosition',
      help: 'vyx.admin.ActivityFormCertificate.QRCodePositionHelp',
      options: qrcodePlaces([
        'vyx.admin.ActivityFormCertificate.QRCodePositionTop',
        'vyx.admin.ActivityFormCertificate.QRCodePositionTopRight',
        'vyx.admin.ActivityFormCertificate.QRCodePositionTopLeft',
        'vyx.admin.ActivityFormCertificate.QRCodePositionLeft',
        'vyx.admin.ActivityFormCertificate.QRCodePositionRight',
        'vyx.admin.ActivityFormCertificate.QRCodePositionBottomRight',
        'vyx.admin.ActivityFormCertificate.QRCodePositionBottomLeft',
        'vyx.admin.ActivityFormCertificate.QRCodePositionBottom',
      ]),
    },
    {
      tab: 'basic',
      component: Preview,
      prerequisites: [STORED, { field: 'text' }, { field: 'image_background' }],
    },
  ],
  advanced: [
    {
      tab: 'advanced',
      type: 'Checkbox',
      name: 'enable_linkedin_button',
      label: 'vyx.admin.ActivityFormCertificate.EnableLinkedinButton',
    },
    {
      tab: 'advanced',
      type: 'Checkbox',
      name: 'enable_send_notification_certificate_available',
      label: 'vyx.admin.ActivityFormCertificate.EnableSendingEmailNotificationWhenReceivingCertificate',
      help: 'vyx.admin.ActivityFormCertificate.EnableSendingEmailNotificationWhenReceivingCertificateHelp',
    },
  ],
  start: { enable_linkedin_button: true, qrcode_position_id: TOP_RIGHT },
  read,
  // The counterpart of `read`, which turns the form's values back into an activity with a nested
  // certificate.
  clean(activity, _, { customerId }) {
    // Without a picture, `backgroundAddress` still gets a text, the empty one.
    const image_background = backgroundAddress(customerId, activity.image_background ?? '');
    // The order matters. The stored certificate comes first, so that fields outside `FIELDS`
    // survive; a new activity has none, and spreading undefined adds nothing. The form's values
    // then replace the stored ones. `image_background` must come last, since `pick` has just
    // copied the unconverted address. An activity that has no id yet is given 0.
    const certificate = {
      ...activity.activity_certificate?.[0],
      ...pick(activity, FIELDS),
      activity_id: activity.activity_id ?? 0,
      image_background,
    };
    // The converted address is set on the activity as well, so both levels hold the same one. The
    // certificate's other fields also stay at the top level.
    return { ...activity, image_background, activity_certificate: [certificate] };
  },
});
