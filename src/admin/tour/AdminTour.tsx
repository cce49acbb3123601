import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { StageTour } from './StageTour';
import { isPage, type TourPlace } from './stages';
import { loadTourRecords } from './tourRecords';
import { selectCurrentStage } from './tourState';

/** Shows administrators the stages of the guided tour that belong to a place, each of them once. */
export function AdminTour({ place }: { place: TourPlace }) {
  const dispatch = useAppDispatch();
  useEffect(() => void dispatch(loadTourRecords()), [dispatch]);
  const stage = useAppSelector((state) => selectCurrentStage(state, place));
  // The tour waits while a dialog asks something, while the help is open and, on a learner's page, while an
  // administration screen is open.
  const isFree = useAppSelector(
    ({ ui }) => !ui.alert && !ui.isTourOpen && !(isPage(place) && ui.activeEditorCmd),
  );
  return stage && isFree && <StageTour key={stage.stage} {...{ stage, place }} />;
}
