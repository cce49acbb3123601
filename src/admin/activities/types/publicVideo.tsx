/*
 * Builds the editors of two activity types that share a required address field and a preview of
 * the video. `publicVideo` supplies the common settings and spreads the type's own row last, so a
 * row can replace any of them.
 */
import { youtubeVideoId } from '~/core/files/fileAddresses';
import { useTranslate } from '~/core/translation/translate';
import { activityTypeTable } from '~/data/activityTypeTable';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { PublicVideo } from '~/shell/ui/media/PublicVideo';
import { type ActivityEditorRow, activityEditor } from '../activityEditor';
import { Preview } from '../Preview';

function Video({ address }: { address: string }) {
  const t = useTranslate();
  // The player is shown only if a video id can be found in the address. Any other text brings the
  // warning, so people notice a wrong address before they save.
  if (youtubeVideoId(address)) return <PublicVideo address={address} />;
  return <MessageAlert type="danger">{t('vyx.admin.ActivityFormYoutube.MessageAlertWarning')}</MessageAlert>;
}

/** A video from the public video site. */
const publicVideo = (row: ActivityEditorRow) =>
  activityEditor({
    hasShortStatement: true,
    start: { statement: '' },
    basic: [
      {
        tab: 'basic',
        type: 'InputText',
        name: 'url',
        label: 'vyx.admin.ActivityFormYoutube.VideoId',
        placeholder: 'vyx.admin.ActivityFormYoutube.PlaceholderVideoId',
        required: true,
      },
      {
        tab: 'basic',
        component: () => (
          <Preview of="url" block={`ActivityForm${activityTypeTable[row.type].name}Preview`}>
            {(address) => <Video address={address} />}
          </Preview>
        ),
      },
    ],
    ...row,
  });

export const YoutubeEditor = publicVideo({ type: 'youtube', picture: 'never' });

/**
 * Sets `words` to the same prefix that the shared labels above use.
 */
export const LiveEditor = publicVideo({
  type: 'live',
  words: 'ActivityFormYoutube',
  picture: 'onceStored',
  compressesPicture: true,
});
