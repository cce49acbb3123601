/*
 * Draws one track as a card with its chips, deadline, progress bar and a button that opens the
 * track. The card computes neither state nor percentage: both arrive in `track`, derived from the
 * track's modules by `selectHomeTracks`. The list around it decides which card stands out and
 * which one carries the tour hint. `ExpiryDate` judges the deadline separately, by the clock at
 * the time of rendering.
 */
import { endOfDay } from 'date-fns';
import { useNavigate } from 'react-router';
import { readDate } from '~/core/time/dates';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { TourHint } from '~/shell/TourHint';
import { Button } from '~/shell/ui/buttons/Button';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { addressOf } from '../../places';
import './CardTrail.css';
import type { HomeTrack } from './homeTracks';
import { MandatoryChip, StatusChip } from './TrackChip';
import { completionColor } from './trackProgress';

interface CardTrailProps {
  /**
   * `status` may be undefined, in which case the card shows no status chip. `completion` is a
   * whole number from 0 to 100.
   */
  track: HomeTrack;
  /** Highlights the button of the track with which to continue first. */
  isNext?: boolean;
  /** Shows administrators the next step of the guided tour. */
  hasHint?: boolean;
}

/** A track with the learner's progress and a button to continue. */
export function CardTrail({ track, isNext, hasHint }: CardTrailProps) {
  const t = useTranslate();
  const navigate = useNavigate();
  const { trackId, competitionId, name, status, completion } = track;
  // Depends on the percentage, not on `status`. With 1 of 2 modules done, `completion` is 50 and
  // the button uses the Continue text. With one module started but none done, it is 0 and the
  // button uses the Access text, although the status is `in-progress`.
  const isUnderWay = completion > 0 && completion < 100;
  // The key is used twice: for the text inside the button and, together with the track's name, for
  // its `label`, which tells the buttons of several cards apart.
  const action = isUnderWay ? 'vyx.admin.HomeTrackMain.Continue' : 'vyx.admin.HomeTrackMain.Access';
  return (
    <article className="CardTrail__Container">
      <div className="CardTrail__Header">
        <div className="CardTrail__TitleRow">
          <h2>{name}</h2>
        </div>
        <div className="CardTrail__FiltersRow">
          {track.isMandatory && <MandatoryChip />}
          {status && <StatusChip status={status} />}
        </div>
      </div>
      <div className="CardTrail__Body">
        <div className="CardTrail__BodyContent">
          <div className="CardTrail__BodyContentTop">
            <p className="CardTrail__BodyContentTopTrackDescription">{track.competitionName}</p>
            <ExpiryDate date={track.expiresOn} />
          </div>
          <div className="CardTrail__BodyContentPercent">
            <ProgressBar
              percent={`${completion}%`}
              enableProgressBarColor
              progressBarColor={completionColor(completion)}
            />
            <p>
              {completion}% <Label id="vyx.admin.HomeTrackMain.Complete" />
            </p>
          </div>
        </div>
        <TourHint
          leadsTo={hasHint ? 'environment' : undefined}
          position="bottom-left"
          className="btnAlertOnboarding"
        >
          <Button
            look={isNext ? 'strong' : 'outlined'}
            size="small"
            customClass={`CardTrail__BodyButtonContinue track__${trackId}`}
            label={`${t(action)}: ${name}`}
            clickHandler={() =>
              navigate(`${addressOf('track', { competitionId, trackId })}#track-${trackId}`)
            }
          >
            <Label id={action} />
            <Icon name="chevron-right" size="xs" />
          </Button>
        </TourHint>
      </div>
    </article>
  );
}

/**
 * Renders nothing without a date, so tracks without a deadline show no line.
 */
function ExpiryDate({ date }: { date?: string | null }) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  // Must stay below the hooks, because React needs the same hooks in the same order on each
  // render, also when a date appears or disappears.
  if (!date) return null;
  // A date without a time includes its whole day.
  const end = date.includes(':') ? readDate(date) : endOfDay(readDate(date));
  // A deadline without a time, read at noon of its own day, is not over yet, because `end` is the
  // last moment of that day. With a time, the exact moment counts. The comparison runs only on
  // rendering, so an open page changes its text at the next render. The text shows the original
  // `date`, not `end`.
  const isOver = end < new Date();
  return (
    <p className="CardTrail__BodyContentTopExpiredOn">
      {t(isOver ? 'vyx.home.tracks.expired' : 'vyx.admin.HomeTrackMain.ExpiresIn')} {formatDate(date)}
    </p>
  );
}
