/*
 * Draws the tools above the text and runs their commands on the editor. The pressed state of the
 * buttons isn't stored: each render asks the editor about the formats at the caret, and editor
 * events trigger that render. While the editor loads or the markup is edited directly, the tools
 * are blocked. The link and picture buttons only open the address row, which then changes the text
 * itself.
 */
import { type KeyboardEvent, useEffect, useReducer, useState } from 'react';
import type Squire from 'squire-rte';
import { useTranslate } from '~/core/translation/translate';
import { moveFocus } from '../behaviour/moveFocus';
import { Icon } from '../display/Icon';
import { AddressBar, type AddressKind } from './AddressBar';
import { BLOCK_TAGS, CLEAR_FORMAT, changeBlocks, FORMATS, type Format } from './formats';
import './Toolbar.css';

const CHANGES = ['pathChange', 'select', 'cursor', 'undoStateChange'];

/** Renders the toolbar again when the caret moves to text with another format. */
function useCaret(editor: Squire | undefined) {
  // The count itself is never read; a new number just forces a render. `redraw` stays the same
  // function between renders, so the cleanup removes the very listeners that were added.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    if (!editor) return;
    for (const type of CHANGES) editor.addEventListener(type, redraw);
    return () => {
      for (const type of CHANGES) editor.removeEventListener(type, redraw);
    };
  }, [editor]);
}

/** The Tab key reaches the toolbar only once; the arrow keys move within it. */
const moveByArrows = (event: KeyboardEvent<HTMLElement>) =>
  moveFocus(event, Array.from(event.currentTarget.querySelectorAll('button, select')), 'horizontal');

interface ToolbarProps {
  /** undefined while the editor loads */
  editor?: Squire;
  isSource: boolean;
  onToggleSource: () => void;
}

export function Toolbar({ editor, isSource, onToggleSource }: ToolbarProps) {
  const t = useTranslate();
  const text = (name: string) => t(`vyx.admin.RichText.${name}`);
  // The kind also serves as the row's key, so switching from `Link` to `Image` mounts a new row
  // with a fresh field.
  const [address, setAddress] = useState<AddressKind>();
  // Name of the tool that last had the focus. It is the one with `tabIndex` 0, so Tab returns to
  // it.
  const [reached, setReached] = useState('Block');
  useCaret(editor);

  const isBlocked = !editor || isSource;
  const stop = (name: string) => ({
    tabIndex: name === reached ? 0 : -1,
    onFocus: () => setReached(name),
  });

  // A blocked button is only marked with `aria-disabled` and ignores clicks, because a disabled
  // one couldn't take the focus from the arrow keys. `Source` passes its own `isOff`, since it
  // must still work while the markup is shown to lead back to the text.
  const button = (name: string, icon: string, press: () => void, isPressed?: boolean, isOff = isBlocked) => (
    <button
      key={name}
      type="button"
      className="RichTextToolbar__button icon-button"
      title={text(name)}
      aria-label={text(name)}
      aria-pressed={isPressed}
      aria-disabled={isOff || undefined}
      // Keeps the caret in the text.
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => !isOff && press()}
      {...stop(name)}
    >
      <Icon name={icon} size="sm" />
    </button>
  );

  // With the caret in a `STRONG` element, `Bold` is on because its tags are `B` and `STRONG`, and
  // a click calls `remove`. Formats without tags, such as the alignments, get no pressed state at
  // all and use `apply` for every click.
  const format = ({ text: name, icon, tags, apply, remove }: Format) => {
    const isOn = !isBlocked && tags?.some((tag) => editor.hasFormat(tag));
    return button(name, icon, () => editor && (isOn ? remove : apply)?.(editor), tags && Boolean(isOn));
  };

  return (
    <div className="RichTextToolbar">
      <div
        className="RichTextToolbar__tools"
        role="toolbar"
        aria-label={text('Tools')}
        onKeyDown={moveByArrows}
      >
        <select
          aria-label={text('Block')}
          disabled={isBlocked}
          value={(!isBlocked && BLOCK_TAGS.find((tag) => editor.hasFormat(tag))) || 'P'}
          onChange={(event) => editor && changeBlocks(editor, event.target.value)}
          {...stop('Block')}
        >
          {BLOCK_TAGS.map((tag, level) => (
            <option key={tag} value={tag}>
              {level ? `${text('Heading')} ${level}` : text('Paragraph')}
            </option>
          ))}
        </select>
        {FORMATS.map((group) => (
          <div key={group[0]?.text} className="RichTextToolbar__group">
            {group.map(format)}
          </div>
        ))}
        <div className="RichTextToolbar__group">
          {button('Link', 'link', () => setAddress('Link'), !isBlocked && editor.hasFormat('A'))}
          {button('Image', 'image', () => setAddress('Image'))}
          {format(CLEAR_FORMAT)}
        </div>
        <div className="RichTextToolbar__group">
          {button('Undo', 'undo', () => editor?.undo())}
          {button('Redo', 'redo', () => editor?.redo())}
          {button('Source', 'code', onToggleSource, isSource, !editor)}
        </div>
      </div>
      {address && editor && !isBlocked && (
        <AddressBar key={address} kind={address} editor={editor} onClose={() => setAddress(undefined)} />
      )}
    </div>
  );
}
