/*
 * Shows an icon, a text and optional buttons.
 */
import type { ReactNode } from 'react';
import { Icon } from '~/shell/ui/display/Icon';
import './EmptyState.css';

interface EmptyStateProps {
  icon: string;
  text: string;
  /** Buttons below the text. */
  children?: ReactNode;
}

/** Message in place of missing content. */
export function EmptyState({ icon, text, children }: EmptyStateProps) {
  // The status role lets screen readers announce the message without interrupting what they are
  // reading.
  return (
    <div className="EmptyState" role="status">
      <span className="EmptyState__icon">
        <Icon name={icon} size="2x" />
      </span>
      <p>{text}</p>
      {children}
    </div>
  );
}
