import { type FocusEvent, type ReactNode, Suspense } from 'react';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { selectUser } from '~/core/user/user';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { CharsLeft } from '~/shell/ui/inputs/CharsLeft';
import type { Mentionable } from '~/shell/ui/inputs/MentionsField';
import { ProfilePicture } from '../identity/ProfilePicture';
import './CommentBox.css';
import { readMentions } from './mentions';

/** Loaded separately, because the field is larger than the rest of the comments together. */
const MentionsField = lazyScreen(() => import('~/shell/ui/inputs/MentionsField'), 'MentionsField');

const NO_PEOPLE: Mentionable[] = [];

interface CommentBoxProps {
  /** Class prefix that customers' style sheets use. */
  block: string;
  /** Key under which the unsent text is kept. */
  draft: string;
  label: string;
  people?: Mentionable[];
  /** Minimum number of characters. Use 0 where a picture can replace the text. */
  minLength?: number;
  maxLength?: number;
  /** Translation key of the button's text. */
  sendKey?: string;
  /** Controls for what can accompany the text, such as a picture. */
  children?: ReactNode;
  /** Prevents sending while an accompanying picture is still being read. */
  isHeld?: boolean;
  /** Closes the box and discards its text. */
  onCancel?: () => void;
  /** After a failure, shows a notice and resolves with false, which keeps the text in the box. */
  onSend: (text: string, mentionedIds: string[]) => Promise<boolean>;
  /** Focuses the field, for a box that opens by a button. */
  hasFocus?: boolean;
}

/** Scrolls the whole box into view, including the send button. */
const showWhole = ({ currentTarget }: FocusEvent) =>
  currentTarget.closest('.CommentBox')?.scrollIntoView?.({ block: 'nearest' });

export function CommentBox(props: CommentBoxProps) {
  const { block, draft, label, people = NO_PEOPLE, minLength = 3, maxLength = 512, onSend, hasFocus } = props;
  const t = useTranslate();
  const { thumb } = useAppSelector((state) => selectUser(state));
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const { text: typed, setText, isSending, send } = useDraft(draft);
  const { text, userIds } = readMentions(typed);

  function cancel() {
    setText('');
    props.onCancel?.();
  }

  return (
    <div className={classNames('CommentBox', block, 'bg-color-7')}>
      <div className={`${block}__col1 text-sm`}>
        <ProfilePicture avatar={thumb} size="mini" />
      </div>
      <div
        className={classNames(
          'CommentBox__text',
          `${block}__col2 text-sm`,
          isExpanded && `${block}__col2--expandedView`,
        )}
      >
        {/* biome-ignore lint/a11y/noStaticElementInteractions: it only follows the field's focus */}
        <div className="CommentBox__field" onFocus={showWhole}>
          <Suspense>
            <MentionsField
              className="textAreaMentionsInput"
              value={typed}
              onChange={setText}
              readOnly={isSending}
              {...{ people, label, hasFocus, maxLength }}
            />
          </Suspense>
        </div>
        {props.children}
        <div className="CommentBox__foot">
          <span className="textAreaMentionsInput__charsLeft">
            <CharsLeft typed={text} max={maxLength} visible />
          </span>
          <div className="CommentBox__actions">
            {props.onCancel && (
              <Button size="tiny" look="plain" disabled={isSending} clickHandler={cancel}>
                {t('vyx.admin.BlogSelect.Cancel')}
              </Button>
            )}
            <Button
              size="tiny"
              disabled={isSending || props.isHeld || typed.trim().length < minLength}
              clickHandler={() => send(() => onSend(text, userIds))}
            >
              {t(isSending ? 'vyx.ui.sending' : (props.sendKey ?? 'vyx.all.send'))}
            </Button>
          </div>
        </div>
      </div>
    </div>
  );
}
