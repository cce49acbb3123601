/*
 * Draws one environment as a card, with its progress, the learner's standing and a way in, and
 * lets its tracks unfold below. The environment arrives complete from the parent; the card itself
 * only remembers whether it is open. Opening mounts EnvironmentTracks, which then loads and pages
 * the tracks, and calls back to scroll when the page turns.
 */
import { useId, useRef, useState } from 'react';
import { useNavigate } from 'react-router';
import type { UserCompetition } from '~/core/environment/userCompetitions';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useFormatNumber, useFormatPlace } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { goToStart } from '~/shell/ui/behaviour/goToStart';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { Thumbnail } from '../../environmentChoice/Thumbnail';
import { addressOf } from '../../places';
import { completionColor } from '../tracks/trackProgress';
import './CardCompetition.css';
import { EnvironmentTracks } from './EnvironmentTracks';

/**
 * Matches the profile exactly, including the accent and small letters; any other spelling counts
 * as not mandatory. HomeCompetitionMain sorts by the same test, so the icon and the order of the
 * cards agree.
 */
export const isMandatory = ({ competitionProfile }: UserCompetition) => competitionProfile === 'obrigatório';

/** Card of an environment with the learner's progress, a link and a button that unfolds its tracks. */
export function CardCompetition({ environment }: { environment: UserCompetition }) {
  const t = useTranslate();
  const navigate = useNavigate();
  // Many cards stand on one page, so each needs an id of its own for aria-controls to point at its
  // own section.
  const tracksId = useId();
  // Refers to the section around the tracks, not to the tracks themselves. That element stays in
  // the page even when closed, so the button's aria-controls has a target and scrolling still
  // finds it after the cards inside have changed.
  const tracks = useRef<HTMLDivElement>(null);
  // The tracks are mounted only while this is true. An unopened card therefore asks for no tracks,
  // and closing a card discards the page reached in it: someone who closes it on page 3 starts
  // again on page 1.
  const [isOpen, setIsOpen] = useState(false);
  // Without this setting the button is missing, and since nothing else sets isOpen, the card stays
  // folded.
  const hasTracks = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_tab_track_view'));
  const { competitionId, name } = environment;
  // A missing percentage counts as 0. The width of the bar, its colour and the text beside it all
  // use this one value, so they can't disagree.
  const percent = environment.percentOfCompetition ?? 0;
  // Either the class name or false; the container and the thumbnail both take it, so they change
  // together.
  const expanded = isOpen && 'TrackExpanded';
  return (
    <article className={classNames('CardCompetition__Container', expanded)}>
      <div className={classNames('ThumbnailCompetition', expanded)}>
        <Thumbnail
          thumbnail={environment.thumb}
          size="medium"
          customClassName={`competition-${competitionId}`}
        />
      </div>
      <div className="CardCompetition__ContainerColumn">
        <div className="CardCompetition__Header">
          <div className="CardCompetition__TitleRow">
            <h2>{name}</h2>
            {isMandatory(environment) && (
              <Icon
                name="exclamation-circle"
                className="IconMandatory"
                label={t('vyx.admin.HomeCompetitionMain.Mandatory')}
              />
            )}
          </div>
          <Standing environment={environment} />
        </div>
        <div className="CardCompetition__Body">
          <div className="CardCompetition__BodyContentPercent">
            <ProgressBar
              percent={`${percent}%`}
              enableProgressBarColor
              progressBarColor={completionColor(percent)}
            />
            <p>
              {percent}% <Label id="vyx.admin.HomeCompetitionMain.Complete" />
            </p>
          </div>
          <Button
            look="outlined"
            size="small"
            customClass="CardCompetition__BodyButtonContinue"
            label={`${t('vyx.admin.HomeCompetitionMain.AccessEnvironment')}: ${name}`}
            clickHandler={() => navigate(addressOf('environment', { competitionId }))}
          >
            <Label id="vyx.admin.HomeCompetitionMain.AccessEnvironment" />
            <Icon name="chevron-right" size="xs" />
          </Button>
        </div>
        {hasTracks && (
          <div className="CardCompetition_BodySeeTracks">
            <button
              type="button"
              className="CardCompetition_BodyButtonSeeTracks color-4"
              aria-expanded={isOpen}
              aria-controls={tracksId}
              onClick={() => setIsOpen(!isOpen)}
            >
              <Label
                id={
                  isOpen
                    ? 'vyx.admin.HomeCompetitionMain.HideTracks'
                    : 'vyx.admin.HomeCompetitionMain.SeeTracks'
                }
              />
              <span className="visually-hidden"> {name}</span>
              <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} size="xs" />
            </button>
          </div>
        )}
      </div>
      <div ref={tracks} id={tracksId} className="CardCompetition__BodyCardsSection" hidden={!isOpen}>
        {isOpen && (
          <EnvironmentTracks competitionId={competitionId} onTurn={() => goToStart(tracks.current)} />
        )}
      </div>
    </article>
  );
}

/**
 * Shows rank and points independently of each other, as the environment's own flags allow. These
 * flags come with each environment, so two cards side by side may show different things.
 */
function Standing({ environment }: { environment: UserCompetition }) {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const formatPlace = useFormatPlace();
  const { position, score, enableUserRanking, enableUserRankingPosition, enableUserPoints } = environment;
  // The rank needs both flags and a place of at least 1. With position 0 and points enabled, only
  // the points appear.
  const hasPosition = enableUserRanking && enableUserRankingPosition && position > 0;
  // Returns early so that no empty status box is left in the card's header.
  if (!hasPosition && !enableUserPoints) return null;
  return (
    <div className="CardCompetition__StatusCard">
      {hasPosition && (
        <span>
          <Icon name="signal" label={t('vyx.all.position')} />
          {formatPlace(position)}
        </span>
      )}
      {enableUserPoints && (
        <span className="CardCompetition__Score">
          <Icon name="star" label={t('vyx.all.points')} />
          {formatNumber(score)}
        </span>
      )}
    </div>
  );
}
