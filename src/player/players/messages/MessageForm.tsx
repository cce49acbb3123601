/*
 * Takes a message from the choice of a colleague to its sending. The text, the colleague and the
 * mark live in a draft, and the search field gives way to the other fields once the draft has a
 * recipient. Sending runs through `draft.send`, which calls `post`; that reports to the parent
 * through `onSent` or `onRefused` and tells the draft by its result whether the message went out.
 */
import { useParams } from 'react-router';
import { isPassing } from '~/core/http/apiError';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { ColleagueSearch } from '~/learner/ColleagueSearch';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Select } from '~/shell/ui/inputs/Select';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import type { MessageKind } from './messageKinds';
import { type Colleague, findColleagues, sendMessage } from './messages';

/**
 * Applies to the text as typed. `post` trims it, so the message sent can be shorter.
 */
const MAX_LENGTH = 140;

/**
 * Focuses the form's first field after the learner has chosen a colleague, because the search field, which
 * had the focus, disappears.
 */
const startWriting = (fields: HTMLElement | null) =>
  fields?.querySelector<HTMLElement>('select, textarea')?.focus();

/**
 * What the draft holds besides the text. Either value is missing until the learner has chosen it.
 */
interface Choices {
  recipient: Colleague;
  scale: number;
}

interface MessageFormProps {
  kind: MessageKind;
  activityId: string;
  attemptId: string;
  /** Highest mark of a feedback, counted from 0. Other messages have no mark. */
  highestMark?: number;
  onCancel: () => void;
  onSent: () => void;
  /**
   * Called when the service refuses the message, for example because another device has sent the last one
   * required.
   */
  onRefused: () => void;
}

/** Form for a message to a colleague. The text stays if sending fails. */
export function MessageForm(props: MessageFormProps) {
  const { kind, activityId, attemptId, highestMark, onCancel, onSent, onRefused } = props;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { customerId, userId } = useAppSelector(selectIdentity);
  // The attempt and the activity are both part of the name, so a text begun in one activity
  // doesn't turn up in another.
  const { text, setText, choices, choose, isSending, ...draft } = useDraft<Choices>(
    `message_${attemptId}_${activityId}`,
  );
  const { recipient, scale } = choices;
  // Compares with `undefined` because 0 is a valid mark. Without a highest mark there is nothing
  // to choose, and the message counts as marked.
  const isMarked = highestMark === undefined || scale !== undefined;

  // Resolves to false when sending fails instead of rejecting. No notice is needed here, because
  // `sendMessage` has already shown one.
  async function post(colleague: Colleague) {
    const ids = { customerId, userId, activityId, attemptId, competitionId };
    const message = sendMessage(kind, { ...ids, text: text.trim(), scale }, colleague);
    const isSent = await dispatch(message).then(
      () => true,
      (error) => {
        // A refusal suggests that the page is out of date, so the parent reloads the messages and
        // the module. If that shows nothing left to send, the form disappears. Passing errors
        // leave everything as it is for another try.
        if (!isPassing(error)) onRefused();
        return false;
      },
    );
    // Stands outside the handlers above, so an error in `onSent` isn't taken for a refusal. The
    // parent closes the form here, possibly before `draft.send` has the result.
    if (isSent) onSent();
    return isSent;
  }

  // `startWriting` is defined outside the component so that React calls it only when the fields
  // appear or go, the latter with null. A function written inline would run on each render and
  // pull the focus back to the mark while the learner types the text.
  return (
    <div className="AcknoledgementNew__form">
      {recipient ? (
        <div className="AcknoledgementNew__form__recipient">
          {t('vyx.activ.ackno.to')} <strong>{recipient.name}</strong>
          <IconClickable
            icon="pen"
            label={t('vyx.ui.changecolleague')}
            disabled={isSending}
            onClick={() => choose({ recipient: undefined })}
          />
        </div>
      ) : (
        <ColleagueSearch
          label={t('vyx.activ.ackno.typenametosend')}
          find={(typed) => dispatch(findColleagues(kind, { customerId, attemptId, competitionId }, typed))}
          failureKey="vyx.ui.colleaguesnotfound"
          onChoose={(colleague) => choose({ recipient: colleague })}
        />
      )}
      {recipient && (
        <div className="AcknoledgementNew__form__fields" ref={startWriting}>
          {highestMark !== undefined && (
            <div className="Feedback__form__scale__select">
              <Select
                id="escaleFeedbacks__new"
                customClass="EscaleSelect"
                size="medium"
                label={t('vyx.activ.feedbackNew.Scale')}
                disabled={isSending}
                value={scale ?? ''}
                initialValue=""
                InitialLabel={t('vyx.all.select.select')}
                options={Array.from({ length: highestMark + 1 }, (_, mark) => ({
                  value: String(mark),
                  label: String(mark),
                }))}
                onChange={({ target }) => choose({ scale: Number(target.value) })}
              />
            </div>
          )}
          <TextArea
            label={t('vyx.ui.yourmessage')}
            rows={3}
            maxLength={MAX_LENGTH}
            disabled={isSending}
            value={text}
            onChange={({ target }) => setText(target.value)}
          />
        </div>
      )}
      <div className="AcknoledgementNew__form__button">
        <Button
          look="outlined"
          size="small"
          disabled={isSending}
          clickHandler={() => {
            // `onCancel` only closes the form, so the draft has to be discarded here.
            draft.clear();
            onCancel();
          }}
        >
          {t('vyx.all.cancel')}
        </Button>
        <Button
          size="small"
          disabled={isSending || !recipient || !isMarked || !text.trim()}
          clickHandler={() => recipient && draft.send(() => post(recipient))}
        >
          {t(isSending ? 'vyx.ui.sending' : 'vyx.all.send')}
        </Button>
      </div>
    </div>
  );
}
