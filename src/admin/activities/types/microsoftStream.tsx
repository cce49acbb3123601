/*
 * Registers the editor for activities that show one Microsoft Stream video: a required text field
 * stores the value as `url`, and the preview below it hands that same form value to the embed, so
 * both share one name.
 */
import { MicrosoftStreamEmbed } from '~/shell/ui/media/MicrosoftStreamEmbed';
import { activityEditor } from '../activityEditor';
import { Preview } from '../Preview';

export default activityEditor({
  type: 'microsoft_stream',
  hasShortStatement: true,
  picture: 'onceStored',
  compressesPicture: true,
  start: { statement: '' },
  basic: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'url',
      label: 'vyx.admin.ActivityFormMicrosoftStream.VideoId',
      placeholder: 'vyx.admin.ActivityFormMicrosoftStream.PlaceholderVideoId',
      required: true,
    },
    {
      tab: 'basic',
      component: () => (
        <Preview of="url" block="ActivityFormMicrosoftStreamPreview">
          {(address) => <MicrosoftStreamEmbed url={address} />}
        </Preview>
      ),
    },
  ],
});
