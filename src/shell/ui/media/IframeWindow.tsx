import { useRef, useState } from 'react';
import { safeAddress } from '~/core/addresses/addresses';
import { isNativeApp } from '~/core/device/nativeShell';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '../buttons/IconClickable';
import { useDialog } from '../dialogs/useDialog';
import { classNames } from '../display/classNames';
import './IframeWindow.css';
import { OnceOnline } from './OnceOnline';
import { openPage } from './openFile';

export interface IframeWindowProps {
  url: string;
  /** starts within the page instead of covering the window */
  relative?: boolean;
  /** the page or file is stored on the device */
  isOnDevice?: boolean;
  /** accessible name */
  label?: string;
  onClose?: () => void;
  onLoad?: (frame: HTMLIFrameElement) => void;
  /** called when people move the frame into the page or over it */
  onSizeChange?: (size: { relative: boolean }) => void;
}

/** Frames in the mobile app don't scale pictures to their size. */
const isPictureInShell = (url: string) => isNativeApp() && /\.(jpe?g|png)$/.test(url);

/** Shows another page in a frame, over the window or within the page. */
export function IframeWindow(props: IframeWindowProps) {
  const { url, relative = false, label = 'IframeWindow', onClose, onLoad, onSizeChange } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isInPage, setIsInPage] = useState(relative);
  const windowRef = useRef<HTMLDivElement>(null);

  function show(isInside: boolean) {
    setIsInPage(isInside);
    onSizeChange?.({ relative: isInside });
  }

  function close() {
    if (relative) show(true);
    onClose?.();
  }
  useDialog(windowRef, { isOpen: !isInPage, onEscape: close });

  return (
    <div
      ref={windowRef}
      className={classNames('IframeWindow', isInPage && 'IframeWindow--relative')}
      tabIndex={-1}
      {...(!isInPage && { role: 'dialog', 'aria-modal': true, 'aria-label': label })}
    >
      <div className="IframeWindow__top">
        {isInPage ? (
          <>
            <IconClickable icon="external-link-alt" onClick={() => dispatch(openPage(url))} />
            <IconClickable icon="expand" label={t('vyx.all.expand')} onClick={() => show(false)} />
          </>
        ) : (
          <IconClickable icon="times" onClick={close} />
        )}
      </div>
      <OnceOnline isOnDevice={props.isOnDevice}>
        {isPictureInShell(url) ? (
          <div
            className="IframeWindow__iframe"
            title="IframeWindow"
            style={{ background: `url(${JSON.stringify(url)}) center / contain no-repeat` }}
          />
        ) : (
          <iframe
            className="IframeWindow__iframe"
            title="IframeWindow"
            aria-label={props.label}
            src={safeAddress(url)}
            allowFullScreen
            onLoad={({ currentTarget }) => onLoad?.(currentTarget)}
          />
        )}
      </OnceOnline>
    </div>
  );
}
