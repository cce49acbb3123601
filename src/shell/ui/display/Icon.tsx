import type { CSSProperties } from 'react';
import { classNames } from './classNames';
import './Icon.css';

/** Name of an icon, or a pair (set, name) for outlined icons and brands: `['fab', 'youtube']`. */
export type IconName = string | readonly [set: string, name: string];

const FOLDERS: Record<string, string> = { fas: 'solid', far: 'regular', fab: 'brands' };

// Finds the icons from this script's address, because the pages that show them are in different folders.
const ICONS = import.meta.env.DEV ? '/icons/' : new URL(/* @vite-ignore */ '../icons/', import.meta.url).href;

export function iconAddress(icon: IconName): string {
  const [set, name] = typeof icon === 'string' ? ['fas', icon] : icon;
  return `${ICONS}${FOLDERS[set] ?? 'solid'}/${encodeURIComponent(name)}.svg`;
}

interface IconProps {
  name: IconName;
  /** relative to the surrounding text */
  size?: 'xs' | 'sm' | 'lg' | '2x' | '3x';
  /** accessible name; without it, screen readers ignore the icon */
  label?: string;
  /** rotates the icon, for work in progress */
  spin?: boolean;
  className?: string;
  style?: CSSProperties;
}

/** An icon in the colour of the surrounding text. */
export function Icon({ name, size, label, spin, className, style }: IconProps) {
  return (
    <span
      className={classNames('Icon', size && `Icon--${size}`, spin && 'Icon--spin', className)}
      style={{ ...style, maskImage: `url("${iconAddress(name)}")` }}
      {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}
    />
  );
}
