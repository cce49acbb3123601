/*
 * Draws the media of one scene, one block for each key of `medias`, with `SceneMedia` picking the
 * component. `SimulatorPlayer` uses it for the current scene, with callbacks for end and failure,
 * and for a previous scene kept behind a question, without them. The scene's props are merged with
 * the fields of each medium, so the components find both in one object.
 */
import { safeAddress } from '~/core/addresses/addresses';
import { youtubeVideoId } from '~/core/files/fileAddresses';
import { fileExtension, stripFileExtension } from '~/core/files/fileNames';
import { classNames } from '~/shell/ui/display/classNames';
import { AudioPlayer } from '~/shell/ui/media/AudioPlayer';
import { PublicVideo } from '~/shell/ui/media/PublicVideo';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import { SimulatorTextScene } from './SimulatorTextScene';
import type { SimulatorMedias } from './script';

interface SceneProps {
  /** The scene is shown faded behind a question. */
  isPrevScene?: boolean;
  /**
   * Goes to the film as well as the sound, so a scene with both can call it twice.
   */
  onEnded?: () => void;
  onFailed?: () => void;
}

/**
 * The fields of one medium, which must be present, together with the props of the scene.
 */
type Media<Kind extends keyof SimulatorMedias> = NonNullable<SimulatorMedias[Kind]> & SceneProps;

/**
 * Adds a modifier for each flag that is set, such as `SimulatorImage--absolute`.
 */
const classesOf = (block: string, { absolute, isPrevScene }: { absolute?: boolean; isPrevScene?: boolean }) =>
  classNames(block, absolute && `${block}--absolute`, isPrevScene && `${block}--prevScene`);

function SimulatorImage(props: Media<'image'>) {
  // Without a usable address no background is set. `JSON.stringify` puts the address in quotes, so
  // that a bracket or quote in it can't end the CSS `url()` early.
  const address = safeAddress(props.url);
  return (
    <div
      className={classesOf('SimulatorImage', props)}
      data-testid="SimulatorImage"
      style={{
        backgroundImage: address && `url(${JSON.stringify(address)})`,
        backgroundSize: props.contain ? 'contain' : undefined,
      }}
    />
  );
}

function SimulatorVideo(props: Media<'video'>) {
  // A YouTube address goes to its player whole, while a film file is split into the address
  // without extension and the extension.
  const { url, absolute = false, autoPlay = false, onEnded, onFailed } = props;
  return (
    <div className={classesOf('SimulatorVideo', props)}>
      {youtubeVideoId(url) ? (
        <PublicVideo address={url} autoPlay={autoPlay} onEnded={onEnded} onFailed={onFailed} />
      ) : (
        <VideoHtml5
          url={stripFileExtension(url)}
          extension={fileExtension(url)}
          // A film that fills the scene has no controls, because the button to the next scene would cover
          // them.
          controls={!absolute}
          autoPlay={autoPlay}
          onEnded={onEnded}
          onFailed={onFailed}
        />
      )}
    </div>
  );
}

const SimulatorAudio = (props: Media<'audio'>) => (
  <div className={classesOf('SimulatorAudio', props)}>
    <AudioPlayer
      url={stripFileExtension(props.url)}
      extension={fileExtension(props.url)}
      onEnded={props.onEnded}
      onFailed={props.onFailed}
    />
  </div>
);

/**
 * A kind that isn't known, or whose value is missing, draws nothing. Text needs no such check,
 * because spreading undefined adds no props, and it gets no callbacks since it never ends.
 */
function SceneMedia({ kind, medias, ...scene }: SceneProps & { kind: string; medias: SimulatorMedias }) {
  const { text, image, video, audio } = medias;
  if (kind === 'text') return <SimulatorTextScene {...text} isPrevScene={scene.isPrevScene} />;
  if (kind === 'image' && image) return <SimulatorImage {...image} {...scene} />;
  if (kind === 'video' && video) return <SimulatorVideo {...video} {...scene} />;
  if (kind === 'audio' && audio) return <SimulatorAudio {...audio} {...scene} />;
  return null;
}

/** Shows a scene's media in the order that their author chose. */
export const SimulatorScene = ({ medias, ...scene }: SceneProps & { medias: SimulatorMedias }) => (
  <div className="SimulatorPlayer__scene" inert={scene.isPrevScene}>
    {Object.keys(medias).map((kind) => (
      <SceneMedia key={kind} kind={kind} medias={medias} {...scene} />
    ))}
  </div>
);
