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
  /** shows a button to close the message */
  allowDismiss?: boolean;
  onDismiss?: () => void;
  clickHandler?: (event: MouseEvent<HTMLElement>) => void;
  /** scrolls the message into view, because it explains why a click had no effect */
  isAnswer?: boolean;
  /** a notice shows the same text, so screen readers should not read this message as well */
  isTold?: boolean;
  /** class of the inner box */
  className?: string;
  testId?: string;
}

const comeIntoSight = (message: HTMLElement | null) => message?.scrollIntoView?.({ block: 'nearest' });

/** A message within the page. A closed message does not return until the component is mounted again. */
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
