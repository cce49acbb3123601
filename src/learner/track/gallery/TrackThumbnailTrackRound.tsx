/*
 * Draws one module as a pressable card. The track's settings decide which of title, state and end
 * date appear, while the module supplies their content. What a press does is left to `onStart`,
 * which the row has already bound to this module and its track.
 */
import type { CompetitionTrack, TrackRoundEntry } from '~/core/tracks/competitionTracks';
import { isRoundClosed } from '~/core/tracks/roundStart';
import { useFormatDate } from '~/core/translation/dates';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { useIsAppMode } from '~/learner/layout/useIsAppMode';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { isScoreVisible, shortRoundTitle } from '../roundTexts';
import defaultPicture from './defaultThumb.svg';
import './TrackThumbnailTrackRound.css';

/** Style class of the label that shows a module's state, by state. All other states get `label-info`. */
const LABEL_STYLES: Record<string, string> = {
  'status-ativa': 'label-warning',
  'status-aprovada': 'label-success',
  partially_correct: 'label-success',
  'status-not-done': 'label-danger',
  'status-reprovada': 'label-danger',
  'status-nao-participa': 'label-gray',
};

/**
 * Passed to `shortRoundTitle` as the limit for a card's title.
 */
const TITLE_LENGTH = 50;

/**
 * The name 'rodada_thumbnail_0' counts as having no picture, just like a missing or empty value.
 */
const pictureOf = ({ thumbnailround }: TrackRoundEntry) =>
  thumbnailround && thumbnailround !== 'rodada_thumbnail_0' ? thumbnailround : defaultPicture;

/** Cards can also be links. A link to a track or an environment has no end date. */
const hasDate = ({ typeround, targettypelink, enddate }: TrackRoundEntry) =>
  enddate && (typeround !== 'link' || targettypelink === 'round');

interface TrackThumbnailTrackRoundProps {
  round: TrackRoundEntry;
  track: CompetitionTrack;
  isDark: boolean;
  onStart: () => void;
}

export function TrackThumbnailTrackRound({ round, track, isDark, onStart }: TrackThumbnailTrackRoundProps) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const formatDate = useFormatDate();
  const isAppMode = useIsAppMode();
  // Two states are in play. This one picks the label's style and is also set as a class on the
  // card, whereas `round.status` has to be 'done' for the score to appear.
  const { status, textStatus } = round.roundstatus;
  // The score's class is built from this one: 'status-aprovada' gives 'label-success' for the
  // state and 'label-success-light' for the points. A new style therefore needs its `-light`
  // partner in the style sheet.
  const label = LABEL_STYLES[status] ?? 'label-info';
  const title = shortRoundTitle(round, TITLE_LENGTH);
  // The settings are strings, so they are compared with '1'; a plain truth test would also accept
  // '0'. Without a visible title the card needs a label of its own, made of title and state,
  // because the picture has an empty `alt`.
  const showsTitle = track.showMissionName === '1';
  // A closed module still passes `onStart` to `pressable`, so the handler has to cope with closed
  // modules. `|| undefined` leaves `aria-disabled` out for open ones instead of setting it to
  // false.
  return (
    <li>
      <div
        className={classNames(
          'TrackThumbnailTrackRound text-noselect pointer',
          isAppMode && 'TrackThumbnailTrackRound--app-mode',
          isDark && 'TrackThumbnailTrackRound--dark',
          isRoundClosed(round) && 'TrackThumbnailTrackRound--closed',
          status,
        )}
        {...pressable(onStart, { label: showsTitle ? undefined : `${title}, ${textStatus}` })}
        aria-disabled={isRoundClosed(round) || undefined}
      >
        <div className="TrackThumbnailTrackRound__thumb">
          <img src={pictureOf(round)} alt="" loading="lazy" decoding="async" draggable={false} />
        </div>
        {showsTitle && (
          <div className="TrackThumbnailTrackRound__title">
            <span className="TrackThumbnailTrackRound__titleSpan">{title}</span>
          </div>
        )}
        {track.showMissionStatus === '1' && (
          <div className="TrackThumbnailTrackRound__status">
            <span className={label}>{textStatus}</span>
            {round.status === 'done' && isScoreVisible(round) && (
              <span className={`${label}-light`}>
                {formatNumber(round.score ?? 0)} {t('vyx.all.points')}
              </span>
            )}
          </div>
        )}
        {track.showMissionDate === '1' && hasDate(round) && (
          <div className="TrackThumbnailTrackRound__expires">
            {t('vyx.track.expiresin')} {formatDate(round.enddate)}
          </div>
        )}
      </div>
    </li>
  );
}
