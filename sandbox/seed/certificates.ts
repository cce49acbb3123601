/*
 * Provides certificate templates and the certificate of a single activity. Names in double braces,
 * such as {{UserName}}, stay in the texts as placeholders, since template strings replace just
 * what follows a dollar sign. Both kinds share the background images and the opening of the
 * paragraph.
 */
import type { ActivityCertificate } from '../../src/core/certificates/certificateActivity';
import type { Certificate } from '../world/instance';

/**
 * The zero before the number is fixed, so this suits numbers of one digit: 3 gives
 * certificate03.jpg.
 */
const background = (number: number) => `{origin}/files/_base/certificados/certificate0${number}.jpg`;

/**
 * Default look: the first background, an empty address for the back page, and `is_default` set.
 * The template with a back page spreads this result and then overrides these fields, so its own
 * values must come after the spread.
 */
const template = (certificate_id: number, name: string, text: string): Certificate => ({
  certificate_id,
  name,
  title: 'Certificado',
  text,
  background_url: background(1),
  verse_background_url: '',
  enable_qrcode: true,
  qrcode_position_id: 7,
  is_default: true,
  status: true,
});

/**
 * Holds the opening tag alone. A text that starts with it has to end with the closing tag itself.
 */
const CENTERED = '<p style="text-align: center">';

/**
 * Three templates: for tracks, for modules, and one with a back page. Their ids are `id`, `id + 2` and `id +
 * 4`.
 */
export const demoCertificates = (id: number): Certificate[] => [
  template(
    id,
    'Certificado Padrão Trilha',
    `${CENTERED}Certificamos que <b>{{UserName}}</b> concluiu a trilha <b>{{TrackName}}</b> em {{Date}}.</p>`,
  ),
  template(
    id + 2,
    'Certificado Padrão Módulo',
    `${CENTERED}Certificamos que <b>{{UserName}}</b> concluiu o módulo <b>{{RoundName}}</b> em {{Date}}.</p>`,
  ),
  {
    ...template(
      id + 4,
      'Certificado com verso',
      `${CENTERED}<b>{{UserName}}</b> passou por tudo o que está no verso. {{Date}}</p>`,
    ),
    background_url: background(3),
    verse_background_url: background(4),
    is_default: false,
  },
];

/** Certificate of an activity of the type "certificado". */
export const demoActivityCertificate = (activity_id: number, title: string): ActivityCertificate => ({
  certificate_id: activity_id,
  certificate_title: title,
  activity_id,
  text: `${CENTERED}<b>{{UserName}}</b> esteve conosco do primeiro ao último módulo de <b>{{TrackName}}</b>.</p>`,
  text_verse: '',
  image_background: background(2),
  image_background_verse: '',
  enable_linkedin_button: true,
  enable_qrcode: true,
  qrcode_position_id: 7,
});
