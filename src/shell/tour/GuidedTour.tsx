import type { ReactNode } from 'react';
import { EVENTS, Joyride } from 'react-joyride';
import { useTranslate } from '~/core/translation/translate';

export interface TourStep {
  /** selector of what the step explains; without one it stands in the middle of the page */
  target?: string;
  title?: ReactNode;
  content: ReactNode;
}

interface GuidedTourProps {
  steps: TourStep[];
  /** called when people have seen it all or had enough */
  onEnd: () => void;
}

/** Leads people from one thing on the page to the next. */
export function GuidedTour({ steps, onEnd }: GuidedTourProps) {
  const t = useTranslate();
  return (
    <Joyride
      run
      continuous
      steps={steps.map(({ target = 'body', title, content }) => ({
        target,
        title,
        content,
        placement: target === 'body' ? 'center' : 'auto',
      }))}
      locale={{
        back: t('vyx.admin.Modal.Previous'),
        close: t('vyx.ui.close'),
        last: t('vyx.admin.Modal.Conclude'),
        next: t('vyx.admin.Modal.Next'),
        skip: t('vyx.ui.close'),
      }}
      options={{
        skipBeacon: true,
        showProgress: false,
        buttons: ['back', 'close', 'primary'],
        closeButtonAction: 'skip',
        dismissKeyAction: 'close',
        overlayClickAction: false,
        blockTargetInteraction: true,
        spotlightPadding: 7,
        spotlightRadius: 5,
        scrollOffset: 120,
        primaryColor: 'var(--accent)',
        textColor: 'var(--ink)',
        backgroundColor: 'var(--surface)',
        arrowColor: 'var(--surface)',
        width: 'min(22rem, 100vw - 2rem)',
        zIndex: 800,
      }}
      onEvent={({ type, action }) => {
        if (type === EVENTS.TOUR_END || action === 'close' || action === 'skip') onEnd();
      }}
    />
  );
}
