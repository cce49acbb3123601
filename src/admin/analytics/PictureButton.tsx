/*
 * Turns an element of the page into a downloaded picture at the press of a button. The work is
 * done by a dispatched action, and local state disables the button meanwhile.
 */
import { type RefObject, useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { downloadElementScreenshot } from './downloadElementScreenshot';

interface PictureButtonProps {
  /**
   * A ref and not the element, which doesn't exist yet when the button is first drawn.
   */
  of: RefObject<HTMLElement | null>;
  customClass?: string;
}

/** A button that downloads a part of the page as a picture. */
export function PictureButton({ of, customClass }: PictureButtonProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [isComing, setIsComing] = useState(false);
  async function download() {
    if (!of.current) return;
    // Disabled while the picture is made, so that a second click can't start another download.
    setIsComing(true);
    await dispatch(downloadElementScreenshot(of.current));
    setIsComing(false);
  }
  return (
    <Button
      look="plain"
      size="tiny"
      icon="download"
      customClass={customClass}
      disabled={isComing}
      clickHandler={download}
    >
      {t('vyx.ui.download')}
    </Button>
  );
}
