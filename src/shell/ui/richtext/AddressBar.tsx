/*
 * Shows a row with one address field and applies the address to the editor as a link or picture.
 * The field starts with the address of the link at the caret, if there is one. Confirming
 * completes the scheme and tests the result with the sanitiser before the text changes. A refused
 * address leaves the row open with an error; otherwise the row closes and the editor gets the
 * focus back.
 */
import { type KeyboardEvent, useState } from 'react';
import type Squire from 'squire-rte';
import { withScheme } from '~/core/addresses/addresses';
import { cleanMarkup } from '~/core/texts/markup';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { InputText } from '../inputs/InputText';

export type AddressKind = 'Link' | 'Image';

interface AddressBarProps {
  kind: AddressKind;
  editor: Squire;
  onClose: () => void;
}

/** Rejects addresses that the sanitiser would remove when the text is saved, such as scripts. */
function isKept(address: string): boolean {
  const link = document.createElement('a');
  link.setAttribute('href', address);
  // The sanitiser gets a whole link, and the address counts as refused if no `href` is left in its
  // result.
  return cleanMarkup(link.outerHTML).includes('href=');
}

const takeFocus = (input: HTMLElement | null) => input?.focus();

/** A row below the toolbar to enter the address of a link or picture. */
export function AddressBar({ kind, editor, onClose }: AddressBarProps) {
  const t = useTranslate();
  const [address, setAddress] = useState(() => linkAtCaret(editor) ?? '');
  const [isRefused, setIsRefused] = useState(false);

  const leave = () => {
    onClose();
    editor.focus();
  };
  const insert = () => {
    const complete = withScheme(address.trim());
    if (complete && !isKept(complete)) return setIsRefused(true);
    if (kind === 'Image' && complete) editor.insertImage(complete, { alt: '' });
    // An empty field skips the check above. It removes an existing link, while for a picture it
    // changes nothing and the row just closes.
    if (kind === 'Link') complete ? editor.makeLink(complete) : editor.removeLink();
    leave();
  };
  const handleKey = (event: KeyboardEvent) => {
    if (event.key !== 'Enter' && event.key !== 'Escape') return;
    // Enter would submit the form, and Escape would close the dialog.
    event.preventDefault();
    event.stopPropagation();
    event.key === 'Enter' ? insert() : leave();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: keys of the field inside
    <div className="RichTextToolbar__address" onKeyDown={handleKey}>
      <InputText
        size="small"
        label={t(`vyx.admin.RichText.${kind}Address`)}
        placeholder="https://"
        value={address}
        meta={{ touched: isRefused, error: t('vyx.admin.FormEngine.NoWebAddress') }}
        onChange={(event) => {
          setAddress(event.target.value);
          setIsRefused(false);
        }}
        setRef={takeFocus}
      />
      <Button size="small" clickHandler={insert}>
        {t('vyx.all.confirm')}
      </Button>
      <Button size="small" look="plain" clickHandler={leave}>
        {t('vyx.all.cancel')}
      </Button>
    </div>
  );
}

/**
 * A selection often starts in a text node, which has no `closest`, so the search begins at its
 * parent element. Outside a link the result is undefined, and the field starts empty.
 */
function linkAtCaret(editor: Squire): string | null | undefined {
  const { startContainer } = editor.getSelection();
  const element = startContainer instanceof Element ? startContainer : startContainer.parentElement;
  return element?.closest('a')?.getAttribute('href');
}
