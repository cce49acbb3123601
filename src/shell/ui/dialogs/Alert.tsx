import { type ReactNode, useId, useRef } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { dismissAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import './Alert.css';
import type { WayOutOptions } from '../behaviour/useWayOut';
import { Button } from '../buttons/Button';
import { classNames } from '../display/classNames';
import { NamedPart } from '../display/PartName';
import { Backdrop } from './Backdrop';
import { useDialog } from './useDialog';
import { useTopLayer } from './useTopLayer';

interface AlertProps extends Pick<WayOutOptions, 'back'> {
  children?: ReactNode;
  /** adds a second button; without it the alert only informs */
  onConfirm?: () => void;
  onDismiss?: () => void;
  /** called on Escape instead of `onDismiss`, for questions whose "no" has an effect */
  onEscape?: () => void;
  /** a text that people have typed, for them to copy */
  typed?: string;
  /** label keys of the buttons */
  answers?: { confirm: string; dismiss: string };
  customClassName?: string;
}

const YES_OR_NO = { confirm: 'vyx.all.confirm', dismiss: 'vyx.all.cancel' };

/** A message or question that people must answer before they go on. */
export function Alert(props: AlertProps) {
  const { children, onConfirm, onDismiss, onEscape, typed, answers = YES_OR_NO, customClassName } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const messageId = useId();
  const alertRef = useRef<HTMLDivElement>(null);
  const dialogRef = useRef<HTMLDivElement>(null);
  useTopLayer(alertRef);

  const answer = (callback?: () => void) =>
    dispatch((_, getState) => {
      const { alert } = getState().ui;
      callback?.();
      // Closes only this alert, because its callback may have opened another one.
      if (getState().ui.alert === alert) dispatch(dismissAlert());
    });
  const dismiss = () => answer(onDismiss);
  useDialog(dialogRef, {
    onEscape: () => answer(onEscape ?? onDismiss),
    // Focuses no button if both answers have an effect, so that Enter doesn't choose one by accident.
    startsAtControl: !onEscape,
    back: props.back,
  });

  return (
    <NamedPart isApart>
      <div ref={alertRef} popover="manual" className="Alert fade-in">
        <div
          ref={dialogRef}
          className={classNames('Alert__dialog', customClassName)}
          role="alertdialog"
          aria-modal="true"
          aria-labelledby={messageId}
          tabIndex={-1}
        >
          <div id={messageId} className="Alert__message text-semibold" data-in-sight>
            {children}
          </div>
          {typed && (
            <label className="Alert__typed">
              {t('vyx.ui.copytext')}
              <textarea readOnly rows={6} value={typed} onFocus={({ target }) => target.select()} />
            </label>
          )}
          <div className="Alert__button">
            {onConfirm ? (
              <>
                <Button size="small" look="outlined" clickHandler={dismiss}>
                  {t(answers.dismiss)}
                </Button>
                <Button size="small" clickHandler={() => answer(onConfirm)}>
                  {t(answers.confirm)}
                </Button>
              </>
            ) : (
              <Button size="small" clickHandler={dismiss}>
                {t('vyx.all.ok')}
              </Button>
            )}
          </div>
        </div>
        <Backdrop />
      </div>
    </NamedPart>
  );
}
