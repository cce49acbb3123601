import { type FocusEvent, useLayoutEffect, useRef, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import '../inputs/FieldFrame.css';
import type { useField } from '../inputs/useField';
import './RichTextEditor.css';
import { Toolbar } from './Toolbar';
import { useTextEditor } from './useTextEditor';

interface RichTextEditorProps {
  value?: string;
  /** height in pixels */
  config?: number;
  /** called with the markup when the editor loses the focus */
  onBlur?: (markup: string) => void;
  /** gives the editor its accessible name and description */
  field?: ReturnType<typeof useField>;
}

/** A small editor for formatted text. Its code loads with the first editor on a page. */
export function RichTextEditor({ value = '', config: height = 400, onBlur, field }: RichTextEditorProps) {
  const t = useTranslate();
  const rootRef = useRef<HTMLDivElement>(null);
  const { editor, retry } = useTextEditor(rootRef);
  /** the markup, while people edit it directly */
  const [source, setSource] = useState<string>();
  const isSource = source !== undefined;
  const described = {
    'aria-labelledby': field?.captionId,
    'aria-describedby': field?.control['aria-describedby'],
    'aria-invalid': field?.control['aria-invalid'],
    'aria-required': field?.control['aria-required'],
  };

  // Fills the editor before the browser shows it, so that people can't type into a field that is still empty.
  useLayoutEffect(() => {
    // Showing the editor's own text again would move the caret.
    if (!editor || value === editor.read()) return;
    editor.show(value);
    setSource((shown) => (shown === undefined ? undefined : value));
  }, [editor, value]);

  const read = () => {
    if (!editor) return value;
    if (isSource && source !== editor.read()) {
      editor.write(source);
      setSource(editor.read());
    }
    return editor.read();
  };
  const toggleSource = () => {
    const markup = read();
    setSource(isSource ? undefined : markup);
  };
  const leave = ({ currentTarget, relatedTarget }: FocusEvent<HTMLElement>) => {
    if (editor && !currentTarget.contains(relatedTarget)) onBlur?.(read());
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: hears the focus leave what is inside
    <div className="RichTextEditor FieldFrame__box" style={{ height }} onBlur={leave} aria-busy={!editor}>
      <Toolbar editor={editor?.squire} isSource={isSource} onToggleSource={toggleSource} />
      {isSource && (
        <textarea
          className="RichTextEditor__source"
          {...described}
          spellCheck={false}
          value={source}
          onChange={(event) => setSource(event.target.value)}
        />
      )}
      {retry && (
        <div className="RichTextEditor__failure">
          <Button look="outlined" size="small" icon="redo" clickHandler={retry}>
            {t('vyx.all.tryagain')}
          </Button>
        </div>
      )}
      {/* biome-ignore lint/a11y/useSemanticElements: no native field holds markup */}
      <div
        ref={rootRef}
        tabIndex={0}
        className="RichTextEditor__text"
        role="textbox"
        aria-multiline
        {...described}
        hidden={isSource}
      />
    </div>
  );
}
