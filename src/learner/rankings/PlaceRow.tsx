import type { ReactNode } from 'react';
import { useFormatPlace } from '~/core/translation/numbers';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import './PlaceRow.css';

interface PlaceRowProps {
  /** Prefix of the columns' style classes, such as "LeaderboardItem" in `LeaderboardItem__col1`. */
  block: string;
  position: number;
  picture: ReactNode;
  name: ReactNode;
  /** Length of the bar. */
  percent: number;
  /** Replaces the bar. */
  progress?: ReactNode;
  score: ReactNode;
  /** Replaces the usual class of the column with name and bar. */
  progressClass?: string;
}

/** Columns of a place in a ranking: place, name, progress and points. */
export function PlaceRow(props: PlaceRowProps) {
  const formatPlace = useFormatPlace();
  const { block, position, picture, name, percent, progress, score } = props;
  return (
    <>
      <div className={`PlaceRow__place ${block}__col1`} data-place={position}>
        {formatPlace(position)}
      </div>
      <div className={`${block}__col2`}>{picture}</div>
      <div className={`PlaceRow__progress ${props.progressClass ?? `${block}__col3`}`}>
        <span className="PlaceRow__name">{name}</span>
        {progress || <ProgressBar percent={`${percent}%`} />}
      </div>
      <div className={`PlaceRow__score ${block}__col4`}>{score}</div>
    </>
  );
}
