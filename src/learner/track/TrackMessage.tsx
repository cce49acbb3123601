import type { ReactNode } from 'react';
import { Icon } from '~/shell/ui/Icon';
import './TrackMessage.css';

interface TrackMessageProps {
  icon: string;
  text: string;
  /** the next thing to do */
  children?: ReactNode;
}

/** Stands where modules would be. */
export function TrackMessage({ icon, text, children }: TrackMessageProps) {
  return (
    <div className="TrackMessage" role="status">
      <span className="TrackMessage__icon">
        <Icon name={icon} size="2x" />
      </span>
      <p>{text}</p>
      {children}
    </div>
  );
}
