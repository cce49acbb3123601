/*
 * Holds the sample record over which the certificate preview lays the values from the form. That
 * overlay is shallow: a track from the form would replace the whole sample track, not single
 * fields of it.
 */
import type { UserCertificateDetail } from '~/core/certificates/userCertificates';

/**
 * The type leaves out customer_id because the preview adds the id of the current customer.
 */
export const certificatePreviewSample: Omit<UserCertificateDetail, 'customer_id'> = {
  user_certificate_guid: '00000000-0000-0000-0000-000000000000',
  source_id: 'TR',
  status_id: 1,
  certificate_id: null,
  competition_id: 0,
  track_id: 0,
  round_id: null,
  activity_id: null,
  issue_date: '18/08/2024',
  start_date: '06/08/2024',
  end_date: '18/08/2024',
  expiration_date: '18/08/2028',
  access_time: 1500,
  competition: { competition_id: 0, name: 'Ambiente principal' },
  track: {
    track_id: 0,
    name: 'Trilha principal',
    workload: '150',
    program_content: '',
    additional_field_text: '<p>Campo adicional do Certificado</p>',
  },
  round: {
    round_id: 0,
    name: 'Módulo principal',
    workload: '80',
    program_content: '',
    additional_field_text: 'Campo adicional do Certificado',
  },
  user: {
    user_id: 1_321_202,
    name: 'Usuário para Certificado',
    login: 'login.usuario123',
    document: '123.456.789-00',
  },
};
