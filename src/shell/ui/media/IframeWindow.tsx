import { useState } from 'react';
import { openUrl } from '~/core/addresses';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '../IconClickable';
import './IframeWindow.css';

interface IframeWindowProps {
  url: string;
  /** starts inside the page; without it the window covers it */
  relative?: boolean;
  onClose?: () => void;
}

/** Another page in a window of its own over this one, or inside it. */
export function IframeWindow({ url, relative = false, onClose }: IframeWindowProps) {
  const t = useTranslate();
  const [isInPage, setIsInPage] = useState(relative);

  function close() {
    setIsInPage(relative);
    onClose?.();
  }

  return (
    <div className={`IframeWindow${isInPage ? ' IframeWindow--relative' : ''}`}>
      <div className="IframeWindow__top">
        {isInPage ? (
          <>
            <IconClickable icon="external-link-alt" onClick={() => openUrl(url)} />
            <IconClickable icon="expand" label={t('vyx.all.expand')} onClick={() => setIsInPage(false)} />
          </>
        ) : (
          <IconClickable icon="times" onClick={close} />
        )}
      </div>
      <iframe className="IframeWindow__iframe" title="IframeWindow" src={url} allowFullScreen />
    </div>
  );
}
