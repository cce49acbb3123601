/*
 * Draws one environment as a row of four columns: picture and name, progress bar, place and
 * points, and the button that opens it. It loads nothing and keeps no state of its own; the caller
 * passes the values and gets the press back through `onClick`. The place is formatted here,
 * whereas the score must arrive ready to show.
 */
import { useFormatPlace } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Icon } from '~/shell/ui/display/Icon';
import { Label } from '~/shell/ui/display/Label';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import './BlockCompetitionItem.css';
import { Thumbnail } from './Thumbnail';

interface BlockCompetitionItemProps {
  /**
   * Becomes part of class names: 12 gives `BlockCompetitionItem-12` and, on the picture,
   * `competition-12`, so a style sheet can address a single environment.
   */
  id: number;
  /**
   * Also ends the button's label, so that screen readers can tell the buttons of several rows
   * apart.
   */
  name: string;
  thumb?: string;
  /**
   * -1 stands for no place and shows as "N/A"; other numbers go through `formatPlace`.
   */
  position: number;
  /** In percent. */
  progress: number;
  /**
   * A text, because it may hold two numbers, such as the score and its maximum with a slash
   * between them.
   */
  score: string;
  /**
   * Place and points each show only if their flag is set; left out, it counts as off.
   */
  enableUserRankingPosition?: boolean;
  enableUserPoints?: boolean;
  progressBarColor: string;
  onClick: () => void;
}

/** An environment with the learner's progress and a button to open it. */
export function BlockCompetitionItem(props: BlockCompetitionItemProps) {
  const { id, name, progress } = props;
  const t = useTranslate();
  const formatPlace = useFormatPlace();
  return (
    <div className={`BlockCompetitionItem BlockCompetitionItem-${id} text-md`}>
      <div className="BlockCompetitionItem__col1">
        <Thumbnail thumbnail={props.thumb} customClassName={`competition-${id}`} />
        <strong>{name}</strong>
      </div>
      <div className="BlockCompetitionItem__col2">
        <ProgressBar
          percent={`${progress}%`}
          showPercent
          enableProgressBarColor
          progressBarColor={props.progressBarColor}
        />
      </div>
      <div className="BlockCompetitionItem__col3">
        {props.enableUserRankingPosition && (
          <span>
            <Icon name="custom-chart" label={t('vyx.all.position')} />
            {props.position === -1 ? 'N/A' : formatPlace(props.position)}
          </span>
        )}
        {props.enableUserPoints && (
          <span className="BlockCompetitionItem__score">
            <Icon name="custom-star" label={t('vyx.all.points')} />
            {props.score}
          </span>
        )}
      </div>
      <div className="BlockCompetitionItem__col4">
        <Button
          look="outlined"
          size="small"
          label={`${t('vyx.all.access')}: ${name}`}
          clickHandler={props.onClick}
        >
          <Label id="vyx.all.access" />
        </Button>
      </div>
    </div>
  );
}
