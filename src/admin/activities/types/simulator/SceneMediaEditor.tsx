/*
 * Shows one media file of a scene with a preview, the options that fit its kind and a button to
 * remove it. It keeps no state: a ticked box goes up as a partial change, and the new values come
 * back through the media property. The preview picks its player by kind, and for a video also by
 * whether the address belongs to YouTube.
 */
import { safeAddress } from '~/core/addresses/addresses';
import { youtubeVideoId } from '~/core/files/fileAddresses';
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorMedias } from '~/player/players/simulator/script';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { AudioPlayer } from '~/shell/ui/media/AudioPlayer';
import { PublicVideo } from '~/shell/ui/media/PublicVideo';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import { recordingAt } from '../../ownFolder';
import type { MediaKind } from './sceneMedia';

/**
 * Joins the fields of pictures and videos, so that one component can read autoPlay and contain
 * without telling the kinds apart. Which of them is offered depends on kind.
 */
type Media = NonNullable<SimulatorMedias['image'] & SimulatorMedias['video']>;

interface SceneMediaEditorProps {
  kind: MediaKind;
  media: Media;
  /**
   * Gets just the changed fields; the caller must merge them, or the address would be lost.
   */
  onChange: (changes: Partial<Media>) => void;
  onRemove: () => void;
}

function MediaPreview({ kind, url }: { kind: MediaKind; url: string }) {
  // Falls back to an empty address when safeAddress returns null or undefined, because the uses
  // below need a string.
  const address = safeAddress(url) ?? '';
  if (kind === 'image') {
    // The quotes keep brackets and spaces in the address from ending the url() value early.
    const backgroundImage = `url(${JSON.stringify(address)})`;
    return <div className="ActivityFormSimulatorScene__image" style={{ backgroundImage }} />;
  }
  if (kind === 'audio') return <AudioPlayer {...recordingAt(address)} />;
  // Must come before the last line, since a YouTube address leads to a page and not to a file that
  // a video element could play.
  if (youtubeVideoId(url)) return <PublicVideo address={url} />;
  // The preview waits for a click, even if the video is set to start by itself in the scene.
  return <VideoHtml5 {...recordingAt(address)} autoPlay={false} />;
}

const NAMES = {
  image: 'vyx.admin.ActivityFormSimulatorParams.Image',
  video: 'vyx.admin.ActivityFormSimulatorParams.Video',
  audio: 'vyx.admin.ActivityFormSimulatorParams.Audio',
};

/** Edits how a scene shows one picture, video or audio file. */
export function SceneMediaEditor({ kind, media, onChange, onRemove }: SceneMediaEditorProps) {
  const t = useTranslate();
  const name = t(NAMES[kind]);
  return (
    <NamedPart name={name}>
      <fieldset className="ActivityFormSimulatorScene__media">
        <legend>{name}</legend>
        <MediaPreview kind={kind} url={media.url} />
        <Checkbox
          label={t('vyx.admin.ActivityFormSimulatorParams.FillScene')}
          checked={media.absolute ?? false}
          onChange={({ target }) => onChange({ absolute: target.checked })}
        />
        {kind === 'video' && (
          <Checkbox
            label={t('vyx.admin.ActivityFormSimulatorParams.AutoPlay')}
            checked={media.autoPlay ?? false}
            onChange={({ target }) => onChange({ autoPlay: target.checked })}
          />
        )}
        {kind === 'image' && (
          <Checkbox
            label={t('vyx.admin.ActivityFormSimulatorParams.Contain')}
            checked={media.contain ?? false}
            onChange={({ target }) => onChange({ contain: target.checked })}
          />
        )}
        <Button look="danger" size="small" icon="trash-alt" clickHandler={onRemove}>
          {t('vyx.admin.ActivityFormSimulatorParams.Remove')}
        </Button>
      </fieldset>
    </NamedPart>
  );
}
