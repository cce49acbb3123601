import { type MouseEvent, type ReactNode, useState } from 'react';
import { IconClickable } from '../buttons/IconClickable';
import { Icon } from './Icon';
import './MessageAlert.css';
import { pressable } from '../behaviour/pressable';

const ICONS = {
  info: 'info-circle',
  warning: 'exclamation-triangle',
  danger: 'exclamation-circle',
  success: 'check-circle',
  gray: 'info-circle',
};

interface MessageAlertProps {
  children?: ReactNode;
  type?: keyof typeof ICONS;
  /** shows an icon that puts the message away */
  allowDismiss?: boolean;
  onDismiss?: () => void;
  clickHandler?: (event: MouseEvent<HTMLElement>) => void;
  /** says why a press did nothing: it comes into sight, wherever the page is scrolled */
  isAnswer?: boolean;
  /** a notice says it as well, so that it is not to be read out again */
  isTold?: boolean;
  /** class of the inner box */
  className?: string;
  testId?: string;
}

const comeIntoSight = (message: HTMLElement | null) => message?.scrollIntoView?.({ block: 'nearest' });

/** A message in the flow of the page. Once dismissed it stays away for as long as it is on the page. */
export function MessageAlert(props: MessageAlertProps) {
  const { children, type = 'info', allowDismiss, onDismiss, clickHandler, className, testId } = props;
  const [isDismissed, setIsDismissed] = useState(false);
  if (isDismissed) return null;

  return (
    <div
      ref={props.isAnswer ? comeIntoSight : undefined}
      data-testid={testId}
      className={`MessageAlert flex MessageAlert--${type}`}
      role={props.isTold ? undefined : type === 'danger' ? 'alert' : 'status'}
      {...(clickHandler && { onClick: clickHandler })}
    >
      <Icon name={ICONS[type]} className="MessageAlert__icon" />
      <div className={className} {...(clickHandler && pressable())}>
        {children}
      </div>
      {allowDismiss && (
        <IconClickable
          icon="times"
          onClick={() => {
            onDismiss?.();
            setIsDismissed(true);
          }}
        />
      )}
    </div>
  );
}
