import { useRef, useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { useInterval } from '~/core/time/useInterval';
import type { LanguageId } from '~/core/translation/languages';
import { selectTextLanguage, useTranslate } from '~/core/translation/translate';
import { classNames } from './classNames';
import './Spinner.css';
import { wayOutOfTop } from '../behaviour/useWayOut';
import { useTopLayer } from '../dialogs/useTopLayer';

const MESSAGE_MS = 5000;

/** Built in, because spinners appear before the platform's texts have loaded. */
const LOADING: Record<LanguageId, string> = {
  'pt-BR': 'Carregando',
  'en-US': 'Loading',
  'es-ES': 'Cargando',
};

const WAITING = ['vyx.ui.waiting1', 'vyx.ui.waiting2', 'vyx.ui.waiting3', 'vyx.ui.waiting4'];

interface SpinnerProps {
  /** covers the window */
  fullscreen?: boolean;
  /** shows changing messages every few seconds, for work that may take long */
  showWaitingMessages?: boolean;
}

export function Spinner({ fullscreen = false, showWaitingMessages }: SpinnerProps) {
  const ref = useRef<HTMLDivElement>(null);
  useTopLayer(ref, { isShown: fullscreen });
  const language = useAppSelector(selectTextLanguage);
  return (
    <div
      ref={ref}
      popover={fullscreen ? 'manual' : undefined}
      className={classNames('Spinner', fullscreen && 'Spinner--fullscreen')}
      role="status"
      aria-label={LOADING[language]}
    >
      <div className="Spinner__loading">
        <div />
        <div />
        <div />
        <div />
      </div>
      {showWaitingMessages && <WaitingMessage />}
      {fullscreen && <WayOut />}
    </div>
  );
}

/** Shows another message every few seconds. The first one is delayed, because most waits are short. */
export function WaitingMessage() {
  const t = useTranslate();
  const [ticks, setTicks] = useState(0);
  useInterval(() => setTicks((count) => count + 1), MESSAGE_MS);
  return <span className="text-semibold">{ticks > 0 && t(WAITING[ticks % WAITING.length] ?? '')}</span>;
}

/**
 * A button to close the current dialog during a long wait, because the spinner covers the dialog's own
 * buttons.
 */
function WayOut() {
  const t = useTranslate();
  const [canLeave, setCanLeave] = useState(false);
  const [isLeaving, setIsLeaving] = useState(false);
  useInterval(() => setCanLeave(wayOutOfTop() !== undefined), MESSAGE_MS);
  // A dialog that is saving closes only after the save has ended, because people would lose their changes if
  // the save failed.
  if (isLeaving) return <span>{t('vyx.ui.closessoon')}</span>;
  if (!canLeave) return null;
  function close() {
    setIsLeaving(true);
    wayOutOfTop()?.();
  }
  return (
    <button type="button" className="Button Button--sm text-bold border-color-2" onClick={close}>
      {t('vyx.ui.close')}
    </button>
  );
}
