import { type ReactNode, useState } from 'react';
import { Help } from '~/shell/ui/dialogs/Help';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon, type IconName } from '~/shell/ui/display/Icon';
import './AnalyticsCardBadge.css';

interface AnalyticsCardBadgeProps {
  label: ReactNode;
  /** a number, or a text such as a percentage; missing if the badge only explains a colour */
  value?: number | string;
  /** colour of the bar and the icon */
  color?: string;
  dashed?: boolean;
  dotted?: boolean;
  /** small print below the value */
  detail?: string;
  detailColor?: 'success' | 'warning' | 'danger';
  icon?: IconName;
  help?: ReactNode;
}

const shortOf = (value?: number | string) =>
  typeof value === 'number' && value >= 1000 ? `${(value / 1000).toFixed(1)}k` : value;

/** A figure with its colour and label. Long numbers are shortened, and shown in full on hover or focus. */
export function AnalyticsCardBadge(props: AnalyticsCardBadgeProps) {
  const { label, value, color = '#fff', dashed, dotted, detail, detailColor, icon, help } = props;
  const [isWhole, setIsWhole] = useState(false);
  const short = shortOf(value);
  const show = () => setIsWhole(true);
  const hide = () => setIsWhole(false);
  return (
    <div className="AnalyticsCardBadge">
      {icon && (
        <span className="AnalyticsCardBadge__icon" style={{ color }}>
          <Icon name={icon} />
        </span>
      )}
      <div
        className="AnalyticsCardBadge__color"
        style={{ borderTopColor: color, borderTopStyle: dashed ? 'dashed' : dotted ? 'dotted' : 'solid' }}
      />
      <div className="AnalyticsCardBadge__label">
        {label} {help && <Help>{help}</Help>}
      </div>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: there is nothing to press */}
      <div
        className="AnalyticsCardBadge__value"
        onMouseEnter={show}
        onMouseLeave={hide}
        {...(short !== value && { tabIndex: 0, onFocus: show, onBlur: hide })}
      >
        {isWhole ? value : short}
      </div>
      {detail && (
        <div
          className={classNames(
            'AnalyticsCardBadge__percent',
            detailColor && `AnalyticsCardBadge__percent--${detailColor}`,
          )}
        >
          {detail}
        </div>
      )}
    </div>
  );
}
