/*
 * Edits an activity whose document is either linked or uploaded. The record holds one address in
 * `file`, while the form has a separate field for each kind and a `type` that tells which one is
 * shown. `read` splits the stored address into these fields when a record is opened, and `clean`
 * joins them again for saving. After that, `also` passes on the saved address so that readers'
 * copies of a replaced document can be deleted.
 */
import { appConfig } from '~/core/config';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { hintBehind } from '../commonElements';
import { useNewFolder } from '../ownFolder';
import { renewReaderCopies } from './readerCopies';

const { presentation, spreadsheet, text } = FILE_EXTENSIONS;

/**
 * Whether a document was uploaded to the platform, not linked. Older addresses contain the name of the
 * storage provider and the product's domain.
 */
function isOurs(address: string): boolean {
  const { s3, productDomain } = appConfig();
  // The slash ends the bucket's address, so another bucket whose name merely begins the same
  // doesn't match here.
  if (address.startsWith(`${s3.BASE_BUCKET_URL}/`)) return true;
  // Both parts must occur somewhere in the address; one alone still counts as a link.
  return address.includes('s3') && address.includes(productDomain);
}

/**
 * Fills only the field that fits the address and sets the other to null. A record without a
 * document opens as a link with an empty address.
 */
const read = (activity: ActivityValues): ActivityValues => {
  const { file } = activity;
  return file && isOurs(file)
    ? { ...activity, type: 'upload', file_upload: file, file_url: null }
    : { ...activity, type: 'url', file_upload: null, file_url: file };
};

/**
 * The address of the uploaded or the linked document, whichever people have chosen. If that one is missing,
 * the other stays.
 */
const documentOf = ({ type, file_url, file_upload }: ActivityValues) =>
  type === 'upload' ? file_upload || file_url : file_url || file_upload;

/** A document to read, either linked or uploaded. */
export default activityEditor({
  type: 'leitura_texto',
  compressesPicture: true,
  basic: [
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'block_pdf_download',
      label: 'vyx.admin.ActivityFormReading.BlockPdfDownload',
    },
    {
      tab: 'basic',
      type: 'Checkbox',
      name: 'preview_in_player',
      label: 'vyx.admin.ActivityFormReading.DisplayWithinActivityPlayer',
      help: 'vyx.admin.ActivityFormReading.DisplayWithinActivityPlayer.Help',
    },
    {
      tab: 'basic',
      type: 'RadioGroup',
      name: 'type',
      label: 'vyx.admin.ActivityFormReading.Type',
      inline: true,
      options: [
        { value: 'url', label: 'vyx.admin.ActivityFormReading.FileType' },
        { value: 'upload', label: 'vyx.admin.ActivityFormReading.FileUpload' },
      ],
    },
    {
      tab: 'basic',
      type: 'InputAddress',
      name: 'file_url',
      label: 'vyx.admin.ActivityFormReading.FileUrl',
      placeholder: 'vyx.admin.ActivityFormReading.ActivityPlaceHolderLink',
      prerequisites: [{ field: 'type', value: 'url' }],
    },
    {
      tab: 'basic',
      type: 'InputMediaLibrary',
      name: 'file_upload',
      label: 'vyx.admin.ActivityFormReading.File',
      extensions: [...presentation.extensions, ...spreadsheet.extensions, ...text.extensions],
      enableCompression: true,
      showFullUrl: true,
      useProps: useNewFolder,
      prerequisites: [{ field: 'type', value: 'upload' }],
    },
  ],
  advanced: hintBehind('enable_hint'),
  start: {
    statement: '',
    hint: '',
    block_pdf_download: true,
    preview_in_player: true,
    type: 'url',
    enable_hint: false,
  },
  together: [['type', 'file_url', 'file_upload']],
  read,
  clean(activity, stored) {
    // `read` gives null for a stored link, so only an earlier upload can count as replaced. For
    // example, going from upload A to upload B sets `file_changed_in_s3` to true, while going from
    // a link to B, or saving a new activity, sets it to false.
    const replaced = stored && read(stored).file_upload;
    return {
      ...activity,
      file: documentOf(activity),
      file_changed_in_s3: Boolean(replaced) && replaced !== activity.file_upload,
    };
  },
  // Uses the same choice of address as `clean`, so the comparison is made with what was put into
  // `file`.
  also: (activity) => [renewReaderCopies(activity.activity_id, documentOf(activity))],
});
