import { type ReactNode, useId, useLayoutEffect, useRef, useState } from 'react';
import { useLocation } from 'react-router';
import { useTranslate } from '~/core/translation/translate';
import { ICON_ACTIONS } from '../buttons/iconActions';
import { classNames } from '../display/classNames';
import { Icon } from '../display/Icon';
import { Backdrop } from './Backdrop';
import { type Breadcrumb, ModalBreadcrumb } from './ModalBreadcrumb';
import './Modal.css';
import { pressable } from '../behaviour/pressable';
import { useReachableScroller } from '../behaviour/useReachableScroller';
import { useScrollMemory } from '../behaviour/useScrollMemory';
import { NamedPart } from '../display/PartName';
import { ModalConfirmFooter } from './ModalConfirmFooter';
import { ModalStepsFooter, type StepsFooterProps } from './ModalStepsFooter';
import { useDialog } from './useDialog';
import { useTopLayer } from './useTopLayer';

export interface ModalProps extends Partial<StepsFooterProps> {
  children?: ReactNode;
  title?: ReactNode;
  /** links before the title */
  breadcrumb?: Breadcrumb[];
  /** shows a close button, even without a title */
  closeIcon?: boolean;
  fullscreen?: boolean;
  medium?: boolean;
  small?: boolean;
  mediumFullScreen?: boolean;
  /** keeps the dialog's height the same, whatever it contains */
  fixedHeight?: boolean;
  customClass?: string;
  /** called by the close button, Cancel, Escape, and a click outside the dialog */
  onClickOutside?: () => void;
  /** only the close button and Cancel close the dialog */
  disableClickOutside?: boolean;
  /** adds a footer with Cancel and Confirm */
  onConfirm?: (dialog: HTMLElement | null) => void;
  /** buttons of a footer without Cancel, for a dialog whose choices apply at once */
  footer?: ReactNode;
  /** false disables Confirm, for example while the consequences of the action are still loading */
  canConfirm?: boolean;
  /**
   * true if the dialog has an address of its own: Back then leaves that address instead of only closing the
   * dialog
   */
  hasAddress?: boolean;
  /** accessible name of a dialog without a title; by default its whole text */
  label?: string;
}

export function Modal(props: ModalProps) {
  const { children, title, breadcrumb, closeIcon, onClickOutside, disableClickOutside, onConfirm } = props;
  const { search } = useLocation();
  const nameId = useId();
  const modalRef = useRef<HTMLDivElement>(null);
  const dialogRef = useRef<HTMLDivElement>(null);
  const bodyRef = useRef<HTMLDivElement>(null);
  const rememberScroll = useScrollMemory(bodyRef, search);
  const leave = disableClickOutside ? undefined : onClickOutside;
  useTopLayer(modalRef);
  useDialog(dialogRef, { onEscape: leave, back: props.hasAddress ? 'leaves' : 'closes' });
  useReachableScroller(bodyRef);
  // Renders the content after the dialog is in the top layer: a dialog in the content would otherwise end up
  // below this one.
  const [isUp, setIsUp] = useState(false);
  useLayoutEffect(() => setIsUp(true), []);

  const { toPrev, toNext } = props;

  return (
    <NamedPart isApart>
      <div
        ref={modalRef}
        popover="manual"
        className={classNames('Modal', props.fixedHeight && 'Modal--fixed-height')}
      >
        <div
          ref={dialogRef}
          className={classNames(
            'Modal__dialog',
            props.fullscreen && 'Modal--fullscreen',
            props.medium && 'Modal--medium',
            props.small && 'Modal--small',
            props.mediumFullScreen && 'Modal--mediumFullScreen',
            props.customClass,
          )}
          role="dialog"
          aria-modal="true"
          aria-label={props.label}
          aria-labelledby={props.label ? undefined : nameId}
          tabIndex={-1}
        >
          {title && (
            <div className="Modal__header">
              {breadcrumb && <ModalBreadcrumb trail={breadcrumb} />}
              <h1 id={nameId} className="Modal__h1">
                {title}
              </h1>
              {onClickOutside && <CloseIcon onClick={onClickOutside} />}
            </div>
          )}
          {closeIcon && (
            <div className="Modal__header_CloseIcon">
              <CloseIcon onClick={onClickOutside} />
            </div>
          )}
          <div
            ref={bodyRef}
            id={title ? undefined : nameId}
            className="Modal__body"
            onScrollCapture={rememberScroll}
          >
            {isUp && children}
          </div>
          {onConfirm && (
            <ModalConfirmFooter
              onCancel={onClickOutside}
              onConfirm={() => onConfirm(dialogRef.current)}
              canConfirm={props.canConfirm}
              isButtonRectangle={props.isButtonRectangle}
            />
          )}
          {props.footer && (
            <div className="Modal__footer">
              <div className="Modal__buttons__footer">{props.footer}</div>
            </div>
          )}
          {toPrev && toNext && <ModalStepsFooter {...props} toPrev={toPrev} toNext={toNext} />}
        </div>
        <Backdrop clickHandler={leave} />
      </div>
    </NamedPart>
  );
}

function CloseIcon({ onClick }: { onClick?: () => void }) {
  const t = useTranslate();
  return (
    <div
      className="Modal__closeicon pointer icon-button"
      {...pressable(() => onClick?.(), { label: t(ICON_ACTIONS.times) })}
    >
      <Icon name="times" />
    </div>
  );
}
