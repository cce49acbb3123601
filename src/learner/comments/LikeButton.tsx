import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import './LikeButton.css';

interface LikeButtonProps {
  /** Number of likes, including the reader's own. */
  count?: number;
  liked?: boolean;
  /** True until it is known whether the reader has liked the comment. */
  disabled?: boolean;
  /** Saves the change. If the service refuses, shows a notice and rejects. */
  onChange: (isLiked: boolean) => Promise<unknown>;
}

/** A heart with the number of likes. A press shows at once, and is taken back if the service refuses it. */
export function LikeButton({ count = 0, liked = false, disabled, onChange }: LikeButtonProps) {
  const t = useTranslate();
  const [isLiked, setIsLiked] = useState(liked);
  /** `known` is the state that the service has stored, `wanted` the one that the reader chose last. */
  const known = useRef(liked);
  const wanted = useRef(liked);
  const isSending = useRef(false);

  function want(next: boolean) {
    wanted.current = next;
    setIsLiked(next);
  }

  async function press() {
    want(!wanted.current);
    if (isSending.current) return;
    isSending.current = true;
    while (wanted.current !== known.current) {
      const next = wanted.current;
      await onChange(next).then(
        () => (known.current = next),
        () => want(known.current),
      );
    }
    isSending.current = false;
  }

  return (
    <span className={classNames('LikeButton', isLiked && 'LikeButton--liked')}>
      <IconClickable
        icon={isLiked ? 'heart' : ['far', 'heart']}
        label={t('vyx.ui.like')}
        isPressed={isLiked}
        disabled={disabled}
        onClick={press}
      />
      {count - Number(liked) + Number(isLiked)}
    </span>
  );
}
