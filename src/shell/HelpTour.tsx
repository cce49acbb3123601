/*
 * Shows the guided tour while `isTourOpen` is set in the store, and imports its code separately
 * from the page.
 */
import { Suspense } from 'react';
import { useAppSelector } from '~/core/store/store';
import { lazyScreen } from './loading/lazyScreen';

const TourHelp = lazyScreen(() => import('./tour/TourHelp'), 'TourHelp', { isOptional: true });

export function HelpTour() {
  const isOpen = useAppSelector((state) => state.ui.isTourOpen);
  return isOpen && <Suspense>{<TourHelp />}</Suspense>;
}
