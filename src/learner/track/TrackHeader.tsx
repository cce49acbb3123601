/*
 * Renders the head of a single track page: the track's description as title, its progress and, if
 * the parent passes `onGridChange`, a switch between cards and list. The header keeps no state of
 * its own. A click only reports the wanted view, and the highlighted button moves once the parent
 * hands back a new `isGrid`.
 */
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { completionOf } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { Icon } from '~/shell/ui/display/Icon';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';

interface TrackHeaderProps {
  className: string;
  track: CompetitionTrack;
  isGrid: boolean;
  /**
   * Called when the learner switches between cards and list. Without `onGridChange`, the header offers no
   * such switch.
   */
  onGridChange?: (isGrid: boolean) => void;
}

export function TrackHeader({ className, track, isGrid, onGridChange }: TrackHeaderProps) {
  const t = useTranslate();
  // `completionOf` takes a list, hence the array around the single track. The bar, the figure and
  // the trophy all read this value, and the trophy needs exactly 100: at 99 it is left out.
  const percent = completionOf([track]);
  return (
    <header className="TrackDefault__header">
      <div className={`${className} TrackDefault__header__col1`}>
        <h1 className="TrackDefault__header__title">{track.description}</h1>
        <ProgressBar percent={`${percent}%`} />
        <span className="TrackDefault__header__percent">
          {percent === 100 && <Icon name="trophy" />} <strong>{percent}%</strong> {t('vyx.track.completed')}
        </span>
      </div>
      <div className="TrackDefault__header__col2">
        {onGridChange && (
          <ButtonGroup activeButton={isGrid ? 1 : 2}>
            <Button icon="th" label={t('vyx.track.showgrid')} clickHandler={() => onGridChange(true)} />
            <Button icon="list" label={t('vyx.track.showlist')} clickHandler={() => onGridChange(false)} />
          </ButtonGroup>
        )}
      </div>
    </header>
  );
}
