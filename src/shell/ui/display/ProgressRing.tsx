import type { CSSProperties } from 'react';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import './ProgressRing.css';

interface ProgressRingProps {
  /** outer radius and line width, in pixels at the usual font size */
  radius?: number;
  stroke?: number;
  /** filled share, in percent */
  progress?: number;
  /** number in the middle */
  score?: number;
  /** text below the number; by default the word for points */
  label?: string;
  /** style class of the line */
  strokeStyle?: string;
  /** false shows only the ring */
  showScore?: boolean;
}

/** A ring that fills up, with a number in the middle. */
export function ProgressRing(props: ProgressRingProps) {
  const { radius = 80, stroke = 12, progress = 0, score = 0, label, showScore = true } = props;
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  const innerRadius = radius - 2 * stroke;
  const circumference = 2 * Math.PI * innerRadius;
  const circle = { r: innerRadius, cx: radius, cy: radius, fill: 'none', strokeWidth: stroke };

  return (
    <div className="ProgressRing" style={{ width: `${(2 * radius) / 16}rem` }}>
      <svg
        className={`ProgressRing__ring ${props.strokeStyle || 'stroke-1'}`}
        viewBox={`0 0 ${2 * radius} ${2 * radius}`}
        style={{ '--circumference': circumference } as CSSProperties}
        role="img"
        aria-label={`${Math.round(progress)}%`}
      >
        <circle className="ProgressRing__track" {...circle} />
        <circle
          {...circle}
          strokeLinecap={progress > 0 ? 'round' : 'butt'}
          strokeDasharray={`${circumference} ${circumference}`}
          strokeDashoffset={circumference * (1 - Math.min(100, Math.max(0, progress)) / 100)}
        />
      </svg>
      {showScore && (
        <div className="ProgressRing__score">
          <span className="ProgressRing__score__num text-bold">{formatNumber(score)}</span>
          <span className="ProgressRing__score__label text-sm">{label ?? t('vyx.all.points')}</span>
        </div>
      )}
    </div>
  );
}
