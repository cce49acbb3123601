import type { ReactNode } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { Icon } from '~/shell/ui/Icon';
import { pressable } from '~/shell/ui/pressable';
import { EnvironmentTrackMenu } from '../track/EnvironmentTrackMenu';
import './BlogFrame.css';

interface BlogFrameProps {
  className: string;
  /** what the way back says, and where it leads those who came by the address itself */
  back: { label: string; to: string };
  children: ReactNode;
}

/** What each page of an environment's blog has: the way back, and the menu with the tracks. */
export function BlogFrame({ className, back, children }: BlogFrameProps) {
  const navigate = useNavigate();
  const isFirst = useLocation().key === 'default';
  return (
    <div className={`BlogFrame ${className}`}>
      <div
        className="BlogFrame__back text-sm text-noselect"
        {...pressable(() => (isFirst ? navigate(back.to) : navigate(-1)))}
      >
        <Icon name="chevron-left" /> {back.label}
      </div>
      {children}
      <EnvironmentTrackMenu />
    </div>
  );
}
