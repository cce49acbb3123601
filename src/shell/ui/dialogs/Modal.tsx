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
  /** the trail before the title */
  breadcrumb?: Breadcrumb[];
  /** a close icon without a title */
  closeIcon?: boolean;
  fullscreen?: boolean;
  medium?: boolean;
  small?: boolean;
  mediumFullScreen?: boolean;
  /** keeps its height whatever it shows */
  fixedHeight?: boolean;
  customClass?: string;
  /** called by every way out: the close icon, Cancel, Escape and a click beside the dialog */
  onClickOutside?: () => void;
  /** leaves only the close icon and Cancel as ways out */
  disableClickOutside?: boolean;
  /** with it there is a footer with Cancel and Confirm */
  onConfirm?: (dialog: HTMLElement | null) => void;
  /** false while there is nothing to confirm, as before it is known what would happen */
  canConfirm?: boolean;
  /** it is a page of its own for the browser's Back, which otherwise closes a dialog as Escape does */
  hasAddress?: boolean;
  /** the name of a dialog without a title, for those who do not see it; all of its text without one */
  label?: string;
}

/** The dialog of every screen. */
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
  // Effects run from the inside out: a dialog that its content opens with would come to lie beneath it.
  const [isUp, setIsUp] = useState(false);
  useLayoutEffect(() => setIsUp(true), []);

  const isSetupWizard = new URLSearchParams(search).get('editor') === 'smartWizard';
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
          {onConfirm && !isSetupWizard && (
            <ModalConfirmFooter
              onCancel={onClickOutside}
              onConfirm={() => onConfirm(dialogRef.current)}
              canConfirm={props.canConfirm}
              isButtonRectangle={props.isButtonRectangle}
            />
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
