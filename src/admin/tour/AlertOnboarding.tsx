import type { ReactNode } from 'react';
import { useAppSelector } from '~/core/store/store';
import { classNames } from '~/shell/ui/display/classNames';
import './AlertOnboarding.css';
import type { TourPlace } from './stages';
import { isUnexplained } from './tourState';

interface AlertOnboardingProps {
  /** place to which the link in `children` leads */
  leadsTo?: TourPlace;
  position: 'top-left' | 'bottom-left' | 'right';
  className: string;
  children: ReactNode;
}

/** Keeps the wrapper from changing the layout of `children`. */
const UNMARKED = { style: { display: 'contents' } };

/** Marks a link to a place that the guided tour has not explained yet. */
export function AlertOnboarding({ leadsTo, position, className, children }: AlertOnboardingProps) {
  const isShown = useAppSelector((state) => leadsTo !== undefined && isUnexplained(state, leadsTo));
  return (
    <div {...(isShown ? { className: classNames('alertOnboarding', position, className) } : UNMARKED)}>
      {children}
    </div>
  );
}
