import { SMALL_SWITCH } from '../kit/form/elements';
/** Default position of the QR code that leads to the certificate's public page. */
export const TOP_RIGHT = 2;

/** The switch that puts a QR code on a certificate. Each form adds the label. */
export const qrcodeSwitch = {
  ...SMALL_SWITCH,
  name: 'enable_qrcode',
} as const;

/** The select for the QR code's position on a certificate. Each form adds the label and options. */
export const qrcodePlace = {
  type: 'Select' as const,
  name: 'qrcode_position_id' as const,
  prerequisites: [{ field: 'enable_qrcode' as const, value: true }],
  gridSize: 50,
};

/** Options for the QR code's position, with the ids 1, 2, 3 and so on in the order of the labels. */
export const qrcodePlaces = (labels: string[]) => labels.map((label, index) => ({ value: index + 1, label }));
