import { useTranslate } from '~/core/translation/translate';
import './TurnYourPhone.css';

/** Asks for the phone to be turned, because games are made for wide screens. */
export function TurnYourPhone({ className }: { className: string }) {
  const t = useTranslate();
  return (
    <div className={`TurnYourPhone ${className}`}>
      <svg viewBox="0 0 96 96" aria-hidden="true">
        <rect x="30" y="14" width="36" height="68" rx="6" />
        <circle cx="48" cy="74" r="2.5" />
      </svg>
      <p>{t('vyx.activ.ludic.rotateyourphone')}</p>
    </div>
  );
}
