/*
 * Renders a full-screen alert dialog with a single button, which calls the `onEnd` that the parent
 * passes in. The component holds no state of its own and is visible for as long as the parent
 * renders it. Two refs hand the outer layer to `useTopLayer` and the inner box to `useDialog`.
 */
import { useId, useRef } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { useDialog } from '~/shell/ui/dialogs/useDialog';
import { useTopLayer } from '~/shell/ui/dialogs/useTopLayer';
import { Icon } from '~/shell/ui/display/Icon';
import './LockWindow.css';

/**
 * Covers this window while another one is signed in as another person, until the administrator ends that
 * session.
 */
export function LockWindow({ onEnd }: { onEnd: () => void }) {
  const t = useTranslate();
  const titleId = useId();
  const layerRef = useRef<HTMLDivElement>(null);
  const dialogRef = useRef<HTMLDivElement>(null);
  // The layer is a manual popover, which the browser neither shows by itself nor closes on Escape
  // or on a click outside.
  useTopLayer(layerRef);
  useDialog(dialogRef, { startsAtControl: true });
  return (
    <div ref={layerRef} popover="manual" className="LockWindow LockWindow--fullscreen">
      <div
        ref={dialogRef}
        className="LockWindow--container"
        role="alertdialog"
        aria-modal="true"
        aria-labelledby={titleId}
        tabIndex={-1}
      >
        <Icon name="user-secret" size="2x" />
        <h1 id={titleId}>{t('vyx.admin.UserList.SpyAccessAlertTitle')}</h1>
        <p>{t('vyx.admin.UserList.SpyAccessAlertDescription')}</p>
        <Button look="danger" size="small" icon="lock-open" clickHandler={onEnd}>
          {t('vyx.admin.UserList.SpyAccessButtonLabel')}
        </Button>
      </div>
    </div>
  );
}
