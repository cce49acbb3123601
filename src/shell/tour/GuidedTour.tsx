import { type ReactNode, useEffect, useRef, useState } from 'react';
import { EVENTS, Joyride, type Placement, STATUS } from 'react-joyride';
import { useTranslate } from '~/core/translation/translate';
import { useWayOut } from '../ui/behaviour/useWayOut';
import { useTopLayer } from '../ui/dialogs/useTopLayer';
import { TourTooltip } from './TourTooltip';

export interface TourStep {
  /** selector of what the step explains; without one it stands in the middle of the page */
  target?: string;
  /** where the step stands beside its target, if there is room */
  placement?: Placement | 'auto';
  content: ReactNode;
  /** brings the target onto the page */
  prepare?: () => void;
}

interface GuidedTourProps {
  steps: TourStep[];
  /** the step to begin with */
  startAt?: number;
  /** for the style sheets of companies */
  className?: string;
  /** style class of the place that is lit up */
  highlightClass?: string;
  /** called with the number of steps seen so far */
  onStep?: (seen: number) => void;
  /** called when people have seen it all or had enough */
  onEnd: (hasSeenAll: boolean) => void;
}

/** Bars and panels that stay in the window are in sight wherever the page is scrolled to, if all of them fits in. */
function staysInSight(selector: string): boolean {
  let element = document.querySelector(selector);
  while (element && !/fixed|sticky/.test(getComputedStyle(element).position)) element = element.parentElement;
  return element !== null && element.scrollHeight <= Math.min(element.clientHeight, window.innerHeight);
}

/** Leads people from one thing on the page to the next, above dialogs too. */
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
          // Beside something taller than the window it lies on it, not out of sight.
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
