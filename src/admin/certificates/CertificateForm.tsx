/*
 * Describes the editor for certificate templates as data for `recordEditor`: where the record is
 * found, how it is prepared and which fields appear in which order. The fields for backgrounds and
 * the QR code start from shared definitions and override labels, help and options. The last
 * element is a preview, which works on the form's current values and so includes edits that are
 * not saved yet.
 */
import { useFormContext } from 'react-hook-form';
import { type CertificateTemplate, loadListedCertificates } from '~/core/certificates/certificates';
import { recordEditor } from '../kit/editors/recordEditor';
import { backgroundField, useSizeHelp } from './backgrounds';
import { CertificatePreview } from './CertificatePreview';
import { qrcodePlace, qrcodePlaces, qrcodeSwitch, TOP_RIGHT } from './qrcode';

/**
 * Used for the front and the back alike, so both accept the same kinds of picture.
 */
const EXTENSIONS = ['jpeg', 'jpg', 'png', 'bmp'];

/**
 * A hook that is handed to the field as `useProps` instead of being called here, because hooks may
 * run only while a component renders. Defining it at module level keeps it the same function on
 * every render.
 */
const useFrontHelp = () => useSizeHelp('vyx.admin.CertificateForm.BackgroundHelp');
const useBackHelp = () => useSizeHelp('vyx.admin.CertificateForm.certificateBacksheetHelp', '  ');

/**
 * Takes no props and finds the form through its context, so it works only inside the editor's
 * form. Its entry at the end of `elements` names the text and the front background as
 * prerequisites.
 */
function Preview() {
  const { getValues } = useFormContext<CertificateTemplate>();
  // `read` fetches the values when it is called, not when this component renders. `getValues`
  // doesn't subscribe to changes, so typing in the form doesn't render the preview again on its
  // account.
  return (
    <CertificatePreview
      label="vyx.admin.CertificateForm.SeePreview"
      title="vyx.admin.CertificateForm.LblPreviewTitle"
      read={() => ({ certificate: getValues() })}
    />
  );
}

/** The editor for a template of certificates, used by tracks and modules. */
export default recordEditor({
  form: 'editorCertificateForm',
  entity: 'certificate',
  param: 'certificateId',
  path: 'certificates',
  id: 'certificate_id',
  findNew: { by: 'name', list: (customerId) => loadListedCertificates(customerId) },
  // A template without a place for the QR code gets `TOP_RIGHT`, the same default that `start`
  // sets. `||` also replaces 0, which `??` would keep; any other number stays as it is. The line
  // must follow the spread, or the template's own empty value would overwrite the default.
  read: (template: CertificateTemplate) => ({
    ...template,
    qrcode_position_id: template.qrcode_position_id || TOP_RIGHT,
  }),
  start: { qrcode_position_id: TOP_RIGHT },
  elements: [
    {
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.CertificateForm.Name',
      placeholder: 'vyx.admin.CertificateForm.PlaceholderName',
      maxLength: 100,
      required: true,
    },
    {
      type: 'InputText',
      name: 'title',
      label: 'vyx.admin.CertificateForm.Title',
      placeholder: 'vyx.admin.CertificateForm.PlaceholderTitle',
      maxLength: 50,
    },
    {
      type: 'RichText',
      name: 'text',
      label: 'vyx.admin.CertificateForm.Text',
      help: 'vyx.admin.CertificateForm.TextHelper',
      required: true,
    },
    {
      ...backgroundField,
      name: 'background_url',
      label: 'vyx.admin.CertificateForm.Background',
      useProps: useFrontHelp,
      called: 'background',
      extensions: EXTENSIONS,
      keepsSharedName: true,
      required: true,
    },
    {
      ...backgroundField,
      name: 'verse_background_url',
      label: 'vyx.admin.CertificateForm.certificateBacksheet',
      useProps: useBackHelp,
      called: 'verseBackgroundUrl',
      extensions: EXTENSIONS,
      sharedLibraryFiles: undefined,
      showFullUrl: true,
    },
    {
      ...qrcodeSwitch,
      customClass: 'CertificateForm__enable-qrcode',
      label: 'vyx.admin.CertificateForm.EnableQRCode',
      help: 'vyx.admin.CertificateForm.EnableQRCodeHelp',
    },
    {
      ...qrcodePlace,
      customClass: 'CertificateForm__qrcode-position-id',
      label: 'vyx.admin.CertificateForm.QRCodePosition',
      help: 'vyx.admin.CertificateForm.QRCodePositionHelp',
      options: qrcodePlaces([
        'vyx.admin.CertificateForm.QRCodePositionTop',
        'vyx.admin.CertificateForm.QRCodePositionTopRight',
        'vyx.admin.CertificateForm.QRCodePositionTopLeft',
        'vyx.admin.CertificateForm.QRCodePositionLeft',
        'vyx.admin.CertificateForm.QRCodePositionRight',
        'vyx.admin.CertificateForm.QRCodePositionBottomRight',
        'vyx.admin.CertificateForm.QRCodePositionBottomLeft',
        'vyx.admin.CertificateForm.QRCodePositionBottom',
      ]),
    },
    { component: Preview, prerequisites: [{ field: 'text' }, { field: 'background_url' }] },
  ],
});
