import { useState } from 'react';
import { tabStorage } from '~/core/device/storage';
import { pictureToDataUrl } from '~/core/files/readFile';
import { addNotificationError } from '~/core/notifications/notices';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { FileInput } from '~/shell/ui/inputs/FileInput';
import { CommentBox } from '../comments/CommentBox';
import './BlogCommentBox.css';
import { joinPicture } from './commentPicture';

interface BlogCommentBoxProps {
  /** Key under which the unsent text is kept. */
  draft: string;
  isAnswer: boolean;
  /** Resolves with false after a failure, which keeps text and picture in the box. */
  onSend: (comment: string) => Promise<boolean>;
  close: () => void;
}

/** Lets people write a comment on a post, with a picture if the environment allows pictures. */
export function BlogCommentBox({ draft, isAnswer, onSend, close }: BlogCommentBoxProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const hasPictures = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'enable_upload_image_and_comments_in_blog'),
  );
  const { isSending } = useDraft(draft);
  // A picture on the device would take the room of learners' answers.
  const { text: picture, setText: setPicture } = useDraft(`${draft}_picture`, tabStorage);

  /** Sending waits until a large picture has been read. */
  const [isReading, setIsReading] = useState(false);

  async function choose(file: File) {
    setIsReading(true);
    try {
      setPicture(await pictureToDataUrl(file));
    } catch {
      dispatch(addNotificationError(t('vyx.blog.notapicture')));
    } finally {
      setIsReading(false);
    }
  }

  async function send(text: string) {
    const isSent = await onSend(joinPicture(text, picture));
    if (isSent) setPicture('');
    return isSent;
  }

  return (
    <CommentBox
      block="BlogCommentBox"
      label={t(isAnswer ? 'vyx.ui.writereply' : 'vyx.blog.writecomment')}
      minLength={picture ? 0 : 1}
      maxLength={1500}
      sendKey="vyx.admin.BlogSelect.SaveComment"
      hasFocus
      isHeld={isReading}
      onSend={send}
      onCancel={() => {
        setPicture('');
        close();
      }}
      {...{ draft }}
    >
      {hasPictures && (
        <PictureChoice
          picture={picture}
          onChoose={choose}
          onRemove={() => setPicture('')}
          disabled={isSending || isReading}
        />
      )}
    </CommentBox>
  );
}

interface PictureChoiceProps {
  /** Data URL; empty without a picture. */
  picture: string;
  onChoose: (file: File) => void;
  onRemove: () => void;
  disabled: boolean;
}

function PictureChoice({ picture, onChoose, onRemove, disabled }: PictureChoiceProps) {
  const t = useTranslate();
  if (picture) {
    return (
      <div className="BlogCommentBox__picture">
        <img src={picture} alt={t('vyx.blog.chosenpicture')} />
        <IconClickable
          icon="trash-alt"
          label={t('vyx.blog.removepicture')}
          disabled={disabled}
          onClick={onRemove}
        />
      </div>
    );
  }
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the file field lies within
    <label className="BlogCommentBox__choose">
      <Button look="outlined" size="tiny" icon="image" disabled={disabled}>
        {t('vyx.blog.addpicture')}
      </Button>
      <FileInput accept="image/*" disabled={disabled} onChoose={(file) => file && onChoose(file)} />
    </label>
  );
}
