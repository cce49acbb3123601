import { type ComponentProps, useEffect, useEffectEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setLabelEditMode } from '~/core/store/ui';
import { renewTexts } from '~/core/translation/fallbackLabels';
import { noteTexts, selectAreTextsEditable, useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { useTopLayer } from '~/shell/ui/dialogs/useTopLayer';
import { Autocomplete, type Suggestion } from '~/shell/ui/inputs/Autocomplete';
import './TextEditing.css';
import { TextNotes, textUnder } from './textUnder';

const LABEL_EDITOR = 'label/edit';
const MARK = 'editable-text';

/**
 * Whether clicks on an element keep their usual effect while texts are edited: in `EditingBar`, on a `Label`,
 * which opens the text editor itself, and in dialogs that ask something (`.Alert`).
 */
const isApart = (target: EventTarget | null) =>
  target instanceof Element && target.closest('.TextEditing, .Label__editing, .Alert') !== null;

/**
 * While administrators edit texts, a click on any text of the interface opens its editor. A bar explains
 * this, lists the page's texts for people without a mouse, and ends the editing.
 */
export function TextEditing() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const [notes] = useState(() => new TextNotes());
  /** translation keys to choose from, if several have the clicked text */
  const [keys, setKeys] = useState<string[]>([]);
  /** texts of the page, while people search the list of them */
  const [texts, setTexts] = useState<Suggestion[]>();
  const isEditorOpen = useAppSelector(({ ui }) => ui.activeEditorCmd === LABEL_EDITOR);
  const isOn = useAppSelector(selectAreTextsEditable) && keys.length === 0 && !texts;

  useEffect(() => {
    noteTexts((key, text) => notes.note(key, text));
    return () => {
      noteTexts(undefined);
      dispatch(setLabelEditMode(false));
    };
  }, [notes, dispatch]);

  function end() {
    // The bar disappears, so the focus moves to the page.
    document.getElementById('main')?.focus({ preventScroll: true });
    dispatch(setLabelEditMode(false));
  }
  /**
   * Draws the page again to collect the translation keys of its current texts. Keys from earlier pages could
   * belong to other texts with the same wording.
   */
  function noteAnew() {
    notes.begin();
    flushSync(renewTexts);
  }
  function list() {
    noteAnew();
    setTexts(notes.all());
  }
  function edit(labelId: string) {
    setKeys([]);
    setTexts(undefined);
    openEditor(LABEL_EDITOR, { labelId });
  }
  const take = useEffectEvent((event: MouseEvent) => {
    const found = isApart(event.target) ? undefined : textUnder(event);
    if (!found || notes.keysOf(found.text).length === 0) return;
    event.preventDefault();
    event.stopPropagation();
    noteAnew();
    const [first = '', ...others] = notes.keysOf(found.text);
    if (others.length > 0) setKeys([first, ...others]);
    else edit(first);
  });
  const mark = useEffectEvent((event: MouseEvent) => {
    const range = isApart(event.target) ? undefined : textUnder(event)?.range;
    const isOurs = range && notes.keysOf(range.toString()).length > 0;
    if (isOurs) CSS.highlights?.set(MARK, new Highlight(range));
    else CSS.highlights?.delete(MARK);
  });
  useEffect(() => {
    if (!isOn) return;
    const ending = new AbortController();
    const options = { capture: true, signal: ending.signal };
    document.addEventListener('click', (event) => take(event), options);
    document.addEventListener('mousemove', (event) => mark(event), options);
    return () => {
      ending.abort();
      CSS.highlights?.delete(MARK);
    };
  }, [isOn]);

  return (
    <>
      {!isEditorOpen && <EditingBar onList={list} onEnd={end} />}
      {texts && (
        <Modal small title={t('vyx.admin.TextEditing.List')} onClickOutside={() => setTexts(undefined)}>
          <Autocomplete
            offersAll
            placeholder={t('vyx.admin.LabelForm.label')}
            suggestions={texts}
            onSuggestionSelected={({ id }) => edit(String(id))}
          />
        </Modal>
      )}
      {keys.length > 0 && (
        <Modal small title={t('vyx.admin.TextEditing.Which')} onClickOutside={() => setKeys([])}>
          <p>{t('vyx.admin.TextEditing.WhichHelp')}</p>
          <div className="TextEditing__keys">
            {keys.map((key) => (
              <PlainButton key={key} look="border-color-2" onClick={() => edit(key)}>
                {key}
              </PlainButton>
            ))}
          </div>
        </Modal>
      )}
    </>
  );
}

function EditingBar({ onList, onEnd }: { onList: () => void; onEnd: () => void }) {
  const t = useTranslate();
  const ref = useRef<HTMLDivElement>(null);
  useTopLayer(ref, { isLasting: true });
  return (
    <div ref={ref} popover="manual" className="TextEditing" data-in-sight>
      <span role="status">{t('vyx.admin.TextEditing.Hint')}</span>
      <PlainButton look="border-color-2" onClick={onList}>
        {t('vyx.admin.TextEditing.List')}
      </PlainButton>
      <PlainButton look="bg-color-2 color-light" onClick={onEnd}>
        {t('vyx.admin.TextEditing.End')}
      </PlainButton>
    </div>
  );
}

/** `Button` cannot be used here: while texts are edited, its own text opens an editor. */
const PlainButton = ({ look, ...button }: ComponentProps<'button'> & { look: string }) => (
  <button type="button" className={`Button Button--sm text-bold ${look}`} {...button} />
);
