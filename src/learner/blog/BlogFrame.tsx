import type { ReactNode } from 'react';
import { Panel } from '~/learner/layout/Panel';
import { BackLink } from '../layout/BackLink';
import { EnvironmentTrackMenu } from '../track/EnvironmentTrackMenu';
import './BlogFrame.css';

interface BlogFrameProps {
  className: string;
  /** what the way back says */
  back: string;
  /** where administrators find what edits the page */
  shortcut: ReactNode;
  children: ReactNode;
}

/** What each page of an environment's blog has: the way back, and the menu with the tracks. */
export const BlogFrame = ({ className, back, shortcut, children }: BlogFrameProps) => (
  <div className={`BlogFrame ${className}`}>
    <div className="BlogFrame__header">
      <BackLink>{back}</BackLink>
      {shortcut}
    </div>
    <Panel>{children}</Panel>
    <EnvironmentTrackMenu />
  </div>
);
