/*
 * Configures the administration's list of certificate templates by handing one settings object to
 * recordList. Rows come from loadListedCertificates, pass through read and appear under the four
 * columns, while adding and editing lead to commands of their own.
 */
import { type Certificate, loadListedCertificates } from '~/core/certificates/certificates';
import { plainText } from '~/core/texts/texts';
import { recordList } from '../kit/list/recordList';

/** The list of templates for the certificates of tracks and modules. */
export default recordList({
  label: 'vyx.admin.CertificateList.Certificate',
  plural: 'vyx.admin.editorNavBar.Certificates',
  command: 'certificate/all',
  testId: 'CertificateList',
  entity: 'certificates__inList',
  load: (customerId, { search }) => loadListedCertificates(customerId, search),
  // A missing text becomes an empty string first, so plainText gets a string for such certificates
  // too.
  read: ({ text, ...certificate }: Certificate) => ({ ...certificate, text: plainText(text ?? '') }),
  id: 'certificateId',
  name: 'name',
  columns: {
    certificateId: { label: '#' },
    name: { label: 'vyx.admin.CertificateList.Name' },
    title: { label: 'vyx.admin.CertificateList.Title' },
    text: { label: 'vyx.admin.CertificateList.Text' },
  },
  search: 'vyx.admin.EditorDefaultList.FilterIdOrName',
  add: { command: 'certificate/add' },
  edit: { command: 'certificate/edit', params: { certificateId: 'certificateId' } },
});
