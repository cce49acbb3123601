import { checkGoTrack } from '~/core/round/leaveRound';
import type { Round } from '~/core/round/payload';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/IconClickable';
import { useRoundTimer } from '../time/useRoundTimer';
import './ActivityHeader.css';

const TITLE_LENGTH = 60;

/** A name that fits the header. */
export const shortTitle = (name = '') =>
  name.length > TITLE_LENGTH ? `${name.slice(0, TITLE_LENGTH - 3)}...` : name;

const twoDigits = (value: number) => String(value).padStart(2, '0');

interface ActivityHeaderProps {
  round: Partial<Round>;
  competitionId: string;
  isMenuOpen: boolean;
  onToggleSideMenu: () => void;
  onTimesUp: () => void;
}

/** The module's title and clock, the way back, and the button of the side menu. */
export function ActivityHeader(props: ActivityHeaderProps) {
  const { round, competitionId, isMenuOpen, onToggleSideMenu, onTimesUp } = props;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { isRunning, remaining } = useRoundTimer(round, onTimesUp);
  const used = 100 - Math.round((remaining / Number(round.limitTime || 1)) * 100);

  return (
    <header className="ActivityHeader">
      <div className="ActivityHeader__title">
        <div className="ActivityHeader__col1 color-dark">
          <IconClickable
            icon="arrow-left"
            label={t('vyx.all.back')}
            onClick={() => dispatch(checkGoTrack(competitionId))}
          />
        </div>
        <div className="ActivityHeader__col2 text-truncate">
          <h1 className="ActivityHeader__col2__h1 color-dark">{shortTitle(round.name)}</h1>
        </div>
        <div className="ActivityHeader__col3 color-dark">
          {isRunning && <Stopwatch seconds={remaining} />}
        </div>
        {round.showScorePanel !== 'false' && (
          <div className="ActivityHeader__col1 color-dark">
            <div className="ActivityHeaderSideMenu__button">
              <IconClickable
                icon={isMenuOpen ? 'minus' : 'info-circle'}
                label={t('vyx.activ.seepoints')}
                onClick={onToggleSideMenu}
              />
            </div>
          </div>
        )}
      </div>
      {isRunning && <div className="ActivityHeader__timer" style={{ width: `${used}%` }} />}
    </header>
  );
}

const LAST_MINUTE = 60;

function Stopwatch({ seconds }: { seconds: number }) {
  const parts = [Math.floor(seconds / 3600), Math.floor((seconds % 3600) / 60), seconds % 60];
  const [hours = 0, minutes = 0, rest = 0] = parts;
  return (
    <time
      className={seconds <= LAST_MINUTE ? 'ActivityHeader__clock--last' : undefined}
      dateTime={`PT${hours}H${minutes}M${rest}S`}
    >
      <span className="ActivityHeader__timeleft text-bold">{twoDigits(hours)}</span>
      <span className="ActivityHeader__timeleft text-bold">:{twoDigits(minutes)}</span>
      <span className="ActivityHeader__timeleft text-bold">: {twoDigits(rest)}</span>
    </time>
  );
}
