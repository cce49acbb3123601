import type { CSSProperties } from 'react';
import { classNames } from './classNames';
import './Icon.css';

/** A name of the icon set, or a pair (set, name) for outlined icons and those of brands: `['fab', 'youtube']`. */
export type IconName = string | readonly [set: string, name: string];

const FOLDERS: Record<string, string> = { fas: 'solid', far: 'regular', fab: 'brands' };

// Pages of the build lie at different depths, their scripts all in one folder beside the icons.
const ICONS = import.meta.env.DEV ? '/icons/' : new URL(/* @vite-ignore */ '../icons/', import.meta.url).href;

export function iconAddress(icon: IconName): string {
  const [set, name] = typeof icon === 'string' ? ['fas', icon] : icon;
  return `${ICONS}${FOLDERS[set] ?? 'solid'}/${encodeURIComponent(name)}.svg`;
}

interface IconProps {
  name: IconName;
  /** relative to the text around it; normal without it */
  size?: 'xs' | 'sm' | 'lg' | '2x' | '3x';
  /** what it says to those who do not see it; without it the icon only decorates */
  label?: string;
  /** turns steadily, for work that is under way */
  spin?: boolean;
  className?: string;
  style?: CSSProperties;
}

/** An icon in the colour of the text around it. */
export function Icon({ name, size, label, spin, className, style }: IconProps) {
  return (
    <span
      className={classNames('Icon', size && `Icon--${size}`, spin && 'Icon--spin', className)}
      style={{ ...style, maskImage: `url("${iconAddress(name)}")` }}
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
    />
  );
}
