/*
 * Draws a span whose look is chosen by boolean props, each named after a tone.
 */
import type { CSSProperties, ReactNode } from 'react';
import styles from './Badge.module.css';
import { classNames } from './classNames';

/**
 * Each name is both a prop and a key in the style sheet. Several true tones add all their classes.
 */
const TONES = ['success', 'warning', 'danger', 'cancel', 'purple', 'dark'] as const;

interface BadgeProps extends Partial<Record<(typeof TONES)[number], boolean>> {
  children?: ReactNode;
  className?: string;
  style?: CSSProperties;
}

/** A short word about the state of something. */
export function Badge({ children, className, style, ...tones }: BadgeProps) {
  return (
    <span
      className={classNames(styles.Badge, className, ...TONES.map((tone) => tones[tone] && styles[tone]))}
      style={style}
    >
      {children}
    </span>
  );
}
