import type { ReactNode } from 'react';
import { Panel } from '~/learner/layout/Panel';
import { BackLink } from '../layout/BackLink';
import { EnvironmentTrackMenu } from '../track/EnvironmentTrackMenu';
import './BlogFrame.css';

interface BlogFrameProps {
  className: string;
  /** Text of the link that leads back. */
  back: string;
  /** Administrators' link to the editor of this page. */
  shortcut: ReactNode;
  children: ReactNode;
}

/** Frame of every page of an environment's blog, with a link back and the track menu. */
export const BlogFrame = ({ className, back, shortcut, children }: BlogFrameProps) => (
  <div className={`BlogFrame ${className}`}>
    <Panel>
      <div className="BlogFrame__header">
        <BackLink>{back}</BackLink>
        {shortcut}
      </div>
      {children}
    </Panel>
    <EnvironmentTrackMenu />
  </div>
);
