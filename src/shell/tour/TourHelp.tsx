/*
 * Runs the guided tour with the help steps that fit the open page, or with a single step saying
 * that there are none, and ends the tour in the store when it closes.
 */
import { useState } from 'react';
import { useStore } from 'react-redux';
import type { AppStore } from '~/core/store/store';
import { endTour } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { GuidedTour } from './GuidedTour';
import { helpSteps } from './helpSteps';

/** Explains the elements of the open page. */
export function TourHelp() {
  const { dispatch, getState } = useStore() as AppStore;
  const t = useTranslate();
  // Searched once, when the help opens, so the list of steps stays the same while the tour runs.
  const [found] = useState(() => helpSteps(getState()));
  const steps = found.map(({ target, text }) => ({ target, content: t(text) }));
  return (
    <GuidedTour
      className="TourHelp--custom"
      highlightClass="TourHelp--highlight"
      steps={steps.length ? steps : [{ content: t('vyx.help.none') }]}
      onEnd={() => dispatch(endTour())}
    />
  );
}
