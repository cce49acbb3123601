import type { Certificate } from '../world/instance';

export const demoCertificate = (certificate_id: number): Certificate => ({
  certificate_id,
  name: 'Conclusão de trilha',
  title: 'Certificado',
  text: '<p>Certificamos que <b>{{UserName}}</b> concluiu a trilha <b>{{TrackName}}</b>.</p>',
  background_url: '{origin}/files/_base/certificados/certificate01.jpg',
  verse_background_url: '',
  is_default: true,
  status: true,
});
