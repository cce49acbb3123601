/*
 * Renders the form for a new board question and sends it. Text, type, subject and files live in a
 * draft, not in the component's own state. Sending first checks for missing fields, then runs the
 * request inside `draft.send`, which locks the inputs through `isSending`. The request goes
 * through the `ChangeBoard` context, and its result tells both the draft and the parent whether
 * the question was sent.
 */
import { use, useRef } from 'react';
import { useParams } from 'react-router';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Select } from '~/shell/ui/inputs/Select';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { useMissingFields } from '~/shell/ui/inputs/useMissingFields';
import './AskQuestion.css';
import { AttachFiles } from './AttachFiles';
import { NoTopics } from './NoTopics';
import { askQuestion } from './saves';
import { ChangeBoard } from './useBoardList';
import { useTopicOptions } from './useTopics';

/**
 * The part of the draft besides the text. Any of it may be absent until the person chooses
 * something, so readers need defaults.
 */
interface Choices {
  typeId: string;
  subjectId: string;
  files: File[];
}

interface AskQuestionProps {
  /** True once the types and subjects of questions have loaded. */
  hasTopics: boolean;
  /**
   * Called after a successful send; a failed one leaves the parent uninformed.
   */
  onAsked: () => void;
}

/** Form for a new question. Its content is kept until the question is sent. */
export function AskQuestion({ hasTopics, onAsked }: AskQuestionProps) {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const changeBoard = use(ChangeBoard);
  // Decides whether the question is sent with the competition's id or with null.
  const isOfEnvironment = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'enable_posts_by_competition_on_direct_channel'),
  );
  // While `hasTopics` is false, the board counts as set up, so the notice doesn't show merely
  // because the lists are still loading. After that, a caption and one entry (length 2) are enough
  // in each list.
  const { types, subjects } = useTopicOptions();
  // The lists of types and subjects each begin with a caption. If a list has nothing else, the company has
  // not set up the board, and nobody can ask.
  const isSetUp = !hasTopics || (types.length > 1 && subjects.length > 1);
  // The key contains the competition, as in `question_12`, so drafts for different competitions
  // stay apart.
  const draft = useDraft<Choices>(`question_${competitionId}`);
  const { choose } = draft;
  // The empty strings keep both selects controlled before anything is chosen, and stand for "not
  // chosen" in the check for missing fields.
  const { typeId = '', subjectId = '', files = [] } = draft.choices;
  const form = useRef<HTMLElement>(null);
  const missing = useMissingFields();

  async function send() {
    // The check and the request use the trimmed text, while the draft keeps what was typed: " Why?
    // " is sent as "Why?".
    const text = draft.text.trim();
    // Returns before `draft.send`, so an incomplete form starts no request. Files aren't checked,
    // because a question may go without them.
    if (missing.isMissing(form.current, text, typeId, subjectId)) return;
    const question = { text, files, typeId, subjectId };
    // The callback must return whether the question was sent, since that is how the draft learns
    // the outcome.
    await draft.send(async () => {
      // The route gives the id as a string, so "12" is sent as the number 12.
      const isSent = await changeBoard(
        askQuestion({ ...question, competitionId: isOfEnvironment ? Number(competitionId) : null }),
      );
      if (isSent) onAsked();
      return isSent;
    });
  }

  return (
    <section ref={form} className="DirectChannelAskQuestion" aria-labelledby="DirectChannelAskQuestion__Text">
      <div className="DirectChannelAskQuestion__Title">
        <h2 id="DirectChannelAskQuestion__Text">{t('vyx.admin.DirectChannel.AskYourQuestion')}</h2>
      </div>
      {!isSetUp && <NoTopics />}
      <TextArea
        id="question"
        ariaLabel={t('vyx.admin.DirectChannel.WhatDoYouWantAsk')}
        placeholder={t('vyx.admin.DirectChannel.WhatDoYouWantAsk')}
        value={draft.text}
        meta={missing.metaOf(draft.text)}
        readOnly={draft.isSending}
        onChange={({ target }) => draft.setText(target.value)}
      />
      <AttachFiles
        id="file"
        className="DirectChannelAskQuestion__AttachFileArea"
        inputClass="DirectChannelAskQuestion__AttachFileArea_input"
        files={files}
        onChange={(chosen) => choose({ files: chosen })}
        disabled={draft.isSending}
      />
      <div className="DirectChannelAskQuestion__SendQuestion">
        <p className="DirectChannelAskQuestion__SendQuestion_helper">
          {t('vyx.admin.DirectChannel.SelectTypeAndSubject')}
        </p>
        <Select
          id="questionType"
          size="small"
          ariaLabel={types[0]?.label}
          options={types}
          value={typeId}
          meta={missing.metaOf(typeId)}
          disabled={draft.isSending}
          onChange={({ target }) => choose({ typeId: target.value })}
        />
        <Select
          id="questionSubject"
          size="small"
          ariaLabel={subjects[0]?.label}
          options={subjects}
          value={subjectId}
          meta={missing.metaOf(subjectId)}
          disabled={draft.isSending}
          onChange={({ target }) => choose({ subjectId: target.value })}
        />
        <Button look="strong" size="small" disabled={draft.isSending || !isSetUp} clickHandler={send}>
          {t('vyx.admin.DirectChannel.Submit')}
        </Button>
      </div>
    </section>
  );
}
