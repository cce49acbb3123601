/*
 * Shows the players for films and sounds with different controls, and embeds of video sites. The
 * module waits for the configuration before its exports are ready, so the catalogue's spinner
 * covers that time as well and the players never render without it. If that load fails, the import
 * of the section fails too.
 */
import { loadAppConfig } from '~/core/config';
import { AudioPlayer } from '~/shell/ui/media/AudioPlayer';
import { MicrosoftStreamEmbed } from '~/shell/ui/media/MicrosoftStreamEmbed';
import { PublicVideo } from '~/shell/ui/media/PublicVideo';
import { VideoHtml5 } from '~/shell/ui/media/VideoHtml5';
import { VimeoVideo } from '~/shell/ui/media/VimeoVideo';
import { Case } from '../Case';

export const title = 'Films and sounds';

// The players read the addresses of the video sites from the configuration.
await loadAppConfig('/config.json');

/**
 * The addresses of film and sound have no extension; they are passed to the players as they stand.
 */
const FILM = '/files/aurora/atividades/arquivos/um-espresso';
const SOUND = '/files/aurora/atividades/arquivos/primeiro-estalo';

export default function MediaSection() {
  // `autoPlay={false}` keeps the films and sounds that exist from starting together when the
  // section opens. `PublicVideo` is given a whole address, `VimeoVideo` just the number of a film.
  return (
    <>
      <Case title="Film with speeds, from its fifth second">
        <VideoHtml5 url={FILM} autoPlay={false} allowPlaybackRate currentTime={5} />
      </Case>
      <Case title="Film without controls">
        <VideoHtml5 url={FILM} autoPlay={false} controls={false} />
      </Case>
      <Case title="Film that is not there" isNarrow>
        <VideoHtml5 url="/files/aurora/nothing" />
      </Case>
      <Case title="Sound">
        <AudioPlayer url={SOUND} autoPlay={false} allowPlaybackRate />
      </Case>
      <Case title="Sound that is heard in one go" isNarrow>
        <AudioPlayer url={SOUND} autoPlay={false} controls={false} />
      </Case>
      <Case title="Films of other sites">
        <PublicVideo address="https://www.youtube.com/watch?v=colheita" />
        <PublicVideo address="https://example.com" />
        <MicrosoftStreamEmbed url="https://web.microsoftstream.com/video/1" />
        <VimeoVideo address="76979871" />
      </Case>
    </>
  );
}
