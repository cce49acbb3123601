/*
 * Lets the learner prove attendance by scanning a code or typing it, and shows the outcome and any
 * feedback. `useConfirmationCode` supplies the action for each way, while this component switches
 * between the scan button and the number field. In a browser there is no scanner, so the button
 * that opens the field disappears once it is used; in the native app it stays, to lead back to
 * scanning.
 */
import { useEffect, useState } from 'react';
import { isNativeApp } from '~/core/device/nativeShell';
import { isOver } from '~/core/round/selectors';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import type { ActivityPlayerProps } from '../../contract';
import { ActivityImage } from '../../frame/ActivityImage';
import { Statement } from '../../frame/Statement';
import { EssayFeedback } from '../EssayFeedback';
import '../question.css';
import './QRCode.css';
import { useConfirmationCode } from './useConfirmationCode';

/** Moves the focus into the new field, because the button that opened it has disappeared. */
const startTyping = (place: HTMLElement | null) => place?.querySelector('input')?.focus();

/** A session in person. Scanning or typing its code proves that the learner was there. */
export function QRCode(props: ActivityPlayerProps) {
  const { activity } = props;
  const t = useTranslate();
  const { scan, enter } = useConfirmationCode(props);
  const [isTyping, setIsTyping] = useState(false);
  const isInShell = isNativeApp();
  // Called on every render with a flag, because React doesn't allow a hook to be called
  // conditionally.
  useClearPage(isInShell);

  return (
    <div className="QRCode">
      <div className="QRCode__body">
        <div className="QRCode__question">
          <Statement activity={activity} />
        </div>
        <ActivityImage activity={activity} />
      </div>
      {!isOver(activity, props.round) && (
        <div className="QRCode__footer">
          {isTyping ? (
            <div ref={startTyping}>
              <CodeField code={activity.activityId} onEnter={enter} />
            </div>
          ) : (
            isInShell && (
              <>
                <Button look="outlined" icon="qrcode" clickHandler={scan}>
                  {t('vyx.activ.qrcode.scanqrcode')}
                </Button>
                <p>{t('vyx.activ.qrcode.problemWhileScanning')}</p>
              </>
            )
          )}
          {(isInShell || !isTyping) && (
            <Button
              look={isInShell ? 'plain' : 'outlined'}
              size="small"
              customClass="QRCode__switch"
              clickHandler={() => setIsTyping(!isTyping)}
            >
              {t(isTyping ? 'vyx.activ.qrcode.tryScanAgain' : 'vyx.activ.qrcode.enterConfirmationCode')}
            </Button>
          )}
        </div>
      )}
      {activity.isCorrect === 'correct' && (
        <MessageAlert type="success">{t('vyx.activ.qrcode.success')}</MessageAlert>
      )}
      <EssayFeedback activity={activity} />
    </div>
  );
}

/** Submits the code as soon as its last digit is typed. */
function CodeField({ code, onEnter }: { code: string; onEnter: () => void }) {
  const t = useTranslate();
  const [typed, setTyped] = useState('');
  // For the code '34001', '3400' is not whole and shows no error, '34002' is whole and wrong, and
  // '34001' is whole and right.
  const isWhole = typed.length >= code.length;
  // A right code also disables the field, so it can't be changed and entered again.
  const isRight = typed === code;

  function type(text: string) {
    // Text longer than the code is dropped. The field is controlled, so it goes on showing the
    // previous value.
    if (text.length > code.length) return;
    setTyped(text);
    // Compares the new text, because `typed` keeps its old value until the next render.
    if (text === code) onEnter();
  }

  return (
    <InputNumber
      label={t('vyx.activ.qrcode.typeConfirmationCode')}
      customClass={classNames(
        'QRCode__code',
        isWhole && 'QRCode__code--wrong',
        isRight && 'QRCode__code--match',
      )}
      noArrows
      value={typed}
      disabled={isRight}
      meta={{ touched: isWhole && !isRight, error: t('vyx.activ.qrcode.scanerror') }}
      onChange={({ target }) => type(target.value)}
    />
  );
}

/** The scanner shows the camera behind the page, so the page must be transparent. */
function useClearPage(isNeeded: boolean) {
  useEffect(() => {
    // In a browser the page's background stays untouched.
    if (!isNeeded) return;
    const { style } = document.body;
    // An inline style marked important outranks the background set by the stylesheets.
    style.setProperty('background-image', 'none', 'important');
    // Leaving the activity removes the inline override, so the background from the stylesheets
    // applies again.
    return () => {
      style.removeProperty('background-image');
    };
  }, [isNeeded]);
}
