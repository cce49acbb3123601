import { type ReactNode, useEffect, useRef, useState } from 'react';
import { EVENTS, Joyride, type Placement, STATUS } from 'react-joyride';
import { useTranslate } from '~/core/translation/translate';
import { useWayOut } from '../ui/behaviour/useWayOut';
import { useTopLayer } from '../ui/dialogs/useTopLayer';
import { TourTooltip } from './TourTooltip';

export interface TourStep {
  /** selector of the element that the step explains; by default the step is in the middle of the page */
  target?: string;
  /** side of the explained element on which the step should appear */
  placement?: Placement | 'auto';
  content: ReactNode;
  /** called before the step, to show the explained element on the page */
  prepare?: () => void;
}

interface GuidedTourProps {
  steps: TourStep[];
  /** index of the first step to show */
  startAt?: number;
  /** style class of the tour, which companies' style sheets rely on */
  className?: string;
  highlightClass?: string;
  /** called with the number of steps seen so far */
  onStep?: (seen: number) => void;
  /** called at the end of the tour, or when people close it early */
  onEnd: (hasSeenAll: boolean) => void;
}

/**
 * Whether the element is in a fixed or sticky container that fits into the window, so that no scrolling is
 * needed.
 */
function staysInSight(selector: string): boolean {
  let element = document.querySelector(selector);
  while (element && !/fixed|sticky/.test(getComputedStyle(element).position)) element = element.parentElement;
  return element !== null && element.scrollHeight <= Math.min(element.clientHeight, window.innerHeight);
}

/**
 * Explains elements of the page one after the other, each in a box beside the element. Also works above open
 * dialogs.
 */
export function GuidedTour({
  steps,
  startAt = 0,
  className,
  highlightClass,
  onStep,
  onEnd,
}: GuidedTourProps) {
  const t = useTranslate();
  const layerRef = useRef<HTMLDivElement>(null);
  const [layer, setLayer] = useState<HTMLElement | null>(null);
  useTopLayer(layerRef);
  useEffect(() => setLayer(layerRef.current), []);
  const [height] = useState(() => document.documentElement.scrollHeight);

  useWayOut(() => onEnd(false), { isOpen: true });

  return (
    <div ref={layerRef} popover="manual" className="GuidedTour" style={{ height }}>
      {layer && (
        <Joyride
          run
          continuous
          initialStepIndex={startAt}
          portalElement={layer}
          tooltipComponent={TourTooltip}
          styles={{ spotlight: { className: highlightClass } }}
          steps={steps.map(({ target = 'body', placement = 'auto', content, prepare }) => ({
            target,
            content,
            placement: target === 'body' ? ('center' as const) : placement,
            data: className,
            skipScroll: staysInSight(target),
            before: async () => prepare?.(),
          }))}
          locale={{
            back: t('vyx.admin.Modal.Previous'),
            close: t('vyx.ui.close'),
            last: t('vyx.admin.Modal.Conclude'),
            next: t('vyx.admin.Modal.Next'),
          }}
          // If the explained element is taller than the window, the step overlaps it instead of leaving the
          // window.
          floatingOptions={{ shiftOptions: { crossAxis: true } }}
          options={{
            skipBeacon: true,
            closeButtonAction: 'skip',
            dismissKeyAction: false,
            overlayClickAction: false,
            blockTargetInteraction: true,
            spotlightPadding: 7,
            spotlightRadius: 5,
            scrollOffset: 120,
            arrowColor: 'var(--surface)',
          }}
          onEvent={({ type, status, index }) => {
            if (type === EVENTS.TOOLTIP) onStep?.(index + 1);
            if (type === EVENTS.TOUR_END) onEnd(status === STATUS.FINISHED);
          }}
        />
      )}
    </div>
  );
}
