import { useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { classNames } from '~/shell/ui/display/classNames';
import './LikeButton.css';

interface LikeButtonProps {
  /** how many people like it, the reader included */
  count?: number;
  liked?: boolean;
  /** while it is unknown whether the reader likes it */
  disabled?: boolean;
  /** rejects when the service did not take it, of which a notice has told */
  onChange: (isLiked: boolean) => Promise<unknown>;
}

/** A heart with the number of people who have pressed it. It turns at once, and back when the service refuses. */
export function LikeButton({ count = 0, liked = false, disabled, onChange }: LikeButtonProps) {
  const t = useTranslate();
  const [isLiked, setIsLiked] = useState(liked);
  /** what the service knows, and what it is to know in the end */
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
