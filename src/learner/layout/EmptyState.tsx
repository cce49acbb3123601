import type { ReactNode } from 'react';
import { Icon } from '~/shell/ui/display/Icon';
import './EmptyState.css';

interface EmptyStateProps {
  icon: string;
  text: string;
  /** the next thing to do */
  children?: ReactNode;
}

/** Stands where modules would be. */
export function EmptyState({ icon, text, children }: EmptyStateProps) {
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
