import { useEffect } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { StageTour } from './StageTour';
import { isPage, type TourPlace } from './stages';
import { loadTourRecords } from './tourRecords';
import { selectCurrentStage } from './tourState';

/** Shows administrators around a place, once, stage by stage. */
export function AdminTour({ place }: { place: TourPlace }) {
  const dispatch = useAppDispatch();
  useEffect(() => void dispatch(loadTourRecords()), [dispatch]);
  const stage = useAppSelector((state) => selectCurrentStage(state, place));
  // One thing at a time: neither over a question nor over the help, and not under a screen of the administration.
  const isFree = useAppSelector(
    ({ ui }) => !ui.alert && !ui.isTourOpen && !(isPage(place) && ui.activeEditorCmd),
  );
  return stage && isFree && <StageTour key={stage.stage} {...{ stage, place }} />;
}
