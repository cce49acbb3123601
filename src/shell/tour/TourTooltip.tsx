/*
 * Draws the box that Joyride shows for a tour step. Joyride supplies the step and the props that
 * make the buttons work; `step.data` holds the style class that `GuidedTour` was given. The first
 * step, at index 0, has no button to go back.
 */
import type { TooltipRenderProps } from 'react-joyride';
import { classNames } from '../ui/display/classNames';
import { Icon } from '../ui/display/Icon';
import './GuidedTour.css';

/** A step of a tour, with buttons to go on, back and close. */
export function TourTooltip(props: TooltipRenderProps) {
  const { step, index, backProps, closeProps, primaryProps } = props;
  return (
    <div
      className={classNames('GuidedTour__step', step.data)}
      role="dialog"
      aria-modal="true"
      aria-labelledby="GuidedTour__content"
    >
      <div id="GuidedTour__content">{step.content}</div>
      <div className="GuidedTour__buttons">
        {index > 0 && <button type="button" className="GuidedTour__back" {...backProps} />}
        <button type="button" className="GuidedTour__next" {...primaryProps} />
      </div>
      <button type="button" className="GuidedTour__close" {...closeProps}>
        <Icon name="times" />
      </button>
    </div>
  );
}
