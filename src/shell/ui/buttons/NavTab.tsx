import type { ReactNode } from 'react';
import type { NavItemProps } from './NavItem';

export interface NavTabProps extends Omit<NavItemProps, 'active' | 'panelId'> {
  /** what the tab shows */
  children?: ReactNode;
  /** "icon" puts the children themselves into the row of tabs */
  navType?: 'icon';
  /** false: the tab shows nothing of its own */
  required?: boolean;
}

/** One tab of `NavTabs`, which reads its inputs. */
export const NavTab = ({ children }: NavTabProps) => children;
