import type { ReactNode } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from './classNames';
import './ProgressBar.css';

interface ProgressBarProps {
  /** filled share of the bar, such as "40%" */
  percent?: string;
  /** shows the percentage on the bar, without decimals */
  showPercent?: boolean;
  /** shown in the filled part */
  label?: ReactNode;
  className?: string;
  /** fills the bar in `progressBarColor` instead of the company's colour */
  enableProgressBarColor?: boolean;
  progressBarColor?: string;
}

export function ProgressBar(props: ProgressBarProps) {
  const { percent = '0%', showPercent, label, className, enableProgressBarColor, progressBarColor } = props;
  const t = useTranslate();
  const whole = Math.floor(Number(percent.replace('%', ''))) || 0;
  return (
    <div
      className={classNames('ProgressBar__container', className)}
      data-percent={showPercent ? `${whole}%` : undefined}
      role="progressbar"
      aria-label={typeof label === 'string' && label ? label : t('vyx.ui.selectcompetition.progress')}
      aria-valuenow={Math.max(0, Math.min(whole, 100))}
    >
      <div className={classNames('ProgressBar', Boolean(label) && 'ProgressBar--text')}>
        <div
          className={classNames(
            'ProgressBar__fill bg-color-3',
            enableProgressBarColor && `ProgressBar__fill--color-${progressBarColor}`,
          )}
          style={{ width: percent }}
        >
          {label}
        </div>
      </div>
    </div>
  );
}
