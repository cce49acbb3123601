import type { ReactNode } from 'react';
import { useAppSelector } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import { classNames } from '~/shell/ui/classNames';
import './AlertOnboarding.css';
import { isUnexplained } from './tourState';

interface AlertOnboardingProps {
  /** the screen that the child leads to */
  leadsTo?: EditorCommand;
  position: 'top-left' | 'bottom-left' | 'right';
  className: string;
  children: ReactNode;
}

/** Marks a way to a screen that the guided tour has not explained yet. */
export function AlertOnboarding({ leadsTo, position, className, children }: AlertOnboardingProps) {
  const isShown = useAppSelector((state) => leadsTo !== undefined && isUnexplained(state, leadsTo));
  return (
    <div className={isShown ? classNames('alertOnboarding', position, className) : undefined}>{children}</div>
  );
}
