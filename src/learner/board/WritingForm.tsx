import { use, useEffect, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { deviceStorage, tabStorage } from '~/core/device/storage';
import { useDraft } from '~/core/texts/useDraft';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Select } from '~/shell/ui/inputs/Select';
import { TextArea } from '~/shell/ui/inputs/TextArea';
import { useMissingFields } from '~/shell/ui/inputs/useMissingFields';
import { AttachFiles } from './AttachFiles';
import { Attachments } from './Attachments';
import { VISIBILITY, type Visibility, type WikiQuestion } from './questions';
import { type Change, ChangeBoard } from './useBoardList';
import './WritingForm.css';
import { useKeepQuestion } from './writtenAt';

interface WritingFormProps {
  /** Class prefix that customers' style sheets use. */
  block: string;
  question: WikiQuestion;
  name: string;
  /** Key under which the unsent text is kept. */
  draft: string;
  /** The stored text, when people change an answer or a comment. */
  text?: string;
  /** Files already stored with the text. */
  files?: string | null;
  removeFile?: (place: number) => Change;
  /** Initial choice of who sees the text. Without a value, there is no choice. */
  visibility?: Visibility;
  send: (written: { text: string; files: File[]; visibility: Visibility }) => Change;
  onClose: () => void;
}

interface Choices {
  files: File[];
  visibility: Visibility;
}

/** Form for an answer or a comment. Its content stays if sending fails. */
export function WritingForm({ block, name, draft, send, onClose, ...props }: WritingFormProps) {
  const { text = '' } = props;
  const t = useTranslate();
  const changeBoard = use(ChangeBoard);
  // A changed text stays in its tab. On the device, it could come back when the stored text is newer.
  const storage = props.text === undefined ? deviceStorage : tabStorage;
  const { text: typed, setText, choose, isSending, ...kept } = useDraft<Choices>(draft, storage);
  const [isTouched, setIsTouched] = useState(false);
  const { files = [], visibility = props.visibility ?? VISIBILITY.ASKER } = kept.choices;
  const shown = typed || isTouched ? typed : text;
  const form = useRef<HTMLDivElement>(null);
  const missing = useMissingFields('vyx.admin.DirectChannel.FillInTheAnswerField');
  useEffect(() => {
    const field = form.current?.querySelector('textarea');
    field?.focus();
    field?.setSelectionRange(field.value.length, field.value.length);
  }, []);
  const hasGone = useKeepQuestion(props.question);

  /** Closes the form and focuses the post to which it belonged. */
  function close(place: HTMLElement | null | undefined) {
    flushSync(onClose);
    place?.focus({ preventScroll: true });
    place?.scrollIntoView?.({ block: 'nearest' });
  }
  const findPlace = () => form.current?.parentElement?.closest<HTMLElement>('[tabindex="-1"]');

  function save() {
    if (missing.isMissing(form.current, shown)) return;
    // Finds the post to focus before the text is sent, because the form disappears once the question is
    // answered.
    const place = findPlace();
    return kept.send(async () => {
      const isSent = await changeBoard(send({ text: shown.trim(), files, visibility }));
      if (isSent) close(place);
      return isSent;
    });
  }
  function cancel() {
    kept.clear();
    close(findPlace());
  }

  const title = t('vyx.admin.DirectChannel.Answer');
  return (
    <div ref={form} className={`WritingForm ${block}__AnswerArea`}>
      <div className={`${block}__AnswerAreaContent`}>
        <TextArea
          name={name}
          label={<span className={`${block}__AnswerAreaContentTitle`}>{title}</span>}
          value={shown}
          meta={missing.metaOf(shown)}
          readOnly={isSending}
          onChange={({ target }) => {
            setIsTouched(true);
            setText(target.value);
          }}
        />
      </div>
      {hasGone && <MessageAlert type="warning">{t('vyx.board.gone')}</MessageAlert>}
      <Attachments
        files={props.files}
        block={`${block}__AnswerAreaFile`}
        link={`${block}__AnswerFile`}
        remove={props.removeFile}
      />
      <div className={`WritingForm__foot ${block}__AnswerQuestion`}>
        <AttachFiles
          className={`${block}__AttachFileArea`}
          inputClass={`${block}__AttachFileAreaInput`}
          files={files}
          onChange={(chosen) => choose({ files: chosen })}
          disabled={isSending}
        />
        <div className={`WritingForm__buttons ${block}__AnswerQuestionContent`}>
          {props.visibility && (
            <Select
              id="viewType"
              size="small"
              label={t('vyx.admin.DirectChannel.VisualizeAnswer')}
              // The label's id is not unique when several forms are open, so the field needs a name of its
              // own.
              ariaLabel={t('vyx.admin.DirectChannel.VisualizeAnswer')}
              options={[
                { value: VISIBILITY.ALL, label: t('vyx.admin.DirectChannel.ForAll') },
                { value: VISIBILITY.ASKER, label: t('vyx.admin.DirectChannel.JustForTheUser') },
              ]}
              value={visibility}
              disabled={isSending}
              onChange={({ target }) => choose({ visibility: Number(target.value) as Visibility })}
            />
          )}
          <Button
            customClass={`${block}__btnDeleteQuestion`}
            look="outlined"
            size="small"
            disabled={isSending}
            clickHandler={cancel}
          >
            {t('vyx.admin.DirectChannel.CancelAnswer')}
          </Button>
          <Button
            customClass={`${block}__btnSave`}
            look="strong"
            size="small"
            disabled={isSending}
            clickHandler={save}
          >
            {t('vyx.admin.DirectChannel.Save')}
          </Button>
        </div>
      </div>
    </div>
  );
}
