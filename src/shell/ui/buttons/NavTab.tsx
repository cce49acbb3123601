import type { ReactNode } from 'react';
import type { NavItemProps } from './NavItem';

export interface NavTabProps extends Omit<NavItemProps, 'active' | 'panelId'> {
  children?: ReactNode;
  /** "icon" shows `children` in the row of tabs instead of a tab, for example a button that adds a tab */
  navType?: 'icon';
  /** false leaves the tab's panel empty */
  required?: boolean;
  /** called when the tab's panel can't be drawn; a message stands in its place */
  onFailure?: () => void;
}

/** A tab of `NavTabs`, which reads the props of this element. */
export const NavTab = ({ children }: NavTabProps) => children;
