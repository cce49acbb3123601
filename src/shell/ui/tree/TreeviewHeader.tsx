/*
 * Shows the title of a tree and swaps it for a search field when the search opens. Typing goes
 * through one function that stores the text, tells the caller and then starts the search; closing
 * sends an empty text down the same path. The caller's `searchText` wins over the text stored
 * here, so the header works with or without a caller that keeps it. The status checkbox reports
 * its choice to the caller and filters nothing here.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '../buttons/IconClickable';
import { Checkbox } from '../inputs/Checkbox';
import { InputText } from '../inputs/InputText';
import './TreeviewHeader.css';
import type { TreeviewHeaderProps } from './types';

/**
 * Both callbacks live outside the component so that they stay the same between renders; React
 * calls a ref callback again whenever it gets a new one.
 */
const takeFocus = (input: HTMLElement | null) => input?.focus();
const leaveFocus = () => undefined;

/** Title bar of a tree, with a search. `onSearch` is called with the text to search for. */
export function TreeviewHeader(props: TreeviewHeaderProps & { onSearch: (text: string) => void }) {
  const { title, enableSearch, onAdd, hideIdColumn, searchText, onSearch, onTextChanged } = props;
  const t = useTranslate();
  // If the caller passes a search text, the field is open from the start, but doesn't take the focus.
  const [isOpen, setIsOpen] = useState(Boolean(searchText));
  // Stays true after the first press on the search icon, so a field opened by `searchText` alone
  // leaves the focus where it is.
  const [isPressed, setIsPressed] = useState(false);
  const [ownText, setOwnText] = useState('');
  const [status, setStatus] = useState(props.initialStatus);
  // Has no setter: a later change of `displayStatus` has no effect while the header stays mounted.
  const [offersStatus] = useState(props.displayStatus);
  // Null and undefined fall back to the own text, but an empty string from the caller counts as
  // its text.
  const text = searchText ?? ownText;

  const search = (next: string) => {
    setOwnText(next);
    onTextChanged?.(next);
    onSearch(next);
  };
  const open = () => {
    setIsOpen(true);
    setIsPressed(true);
    // Searches again for the text that the caller may have kept, because closing the field has ended the
    // search.
    onSearch(text);
  };
  const close = () => {
    setIsOpen(false);
    search('');
  };
  const changeStatus = (next: 'active' | 'all') => {
    setStatus(next);
    props.onStatusChange?.(next);
  };

  return (
    <div className="TreeviewHeader">
      <div className="TreeviewHeader__grow">
        <span className="TreeviewHeader__groupId">{!isOpen && !hideIdColumn && '#'}</span>
        {isOpen ? (
          <InputText
            type="search"
            size="medium"
            placeholder={t('vyx.admin.TreeviewHeader.Search')}
            value={text}
            onChange={(event) => search(event.target.value)}
            setRef={isPressed ? takeFocus : leaveFocus}
          />
        ) : (
          title
        )}
        {isOpen && offersStatus && (
          <Checkbox
            name="status"
            label={t('vyx.admin.TreeviewHeader.ShowInactive')}
            help={t('vyx.admin.TreeviewHeader.ShowInactiveHelp')}
            checked={status === 'all'}
            onChange={(event) => changeStatus(event.target.checked ? 'all' : 'active')}
          />
        )}
      </div>
      <div className="TreeviewHeader__icons">
        {enableSearch && !isOpen && (
          <div className="TreeviewHeader__icon">
            <IconClickable icon="search" onClick={open} />
          </div>
        )}
        {onAdd && !isOpen && (
          <div className="TreeviewHeader__icon">
            <IconClickable icon="plus" onClick={onAdd} />
          </div>
        )}
        {isOpen && (
          <div className="TreeviewHeader__icon">
            <IconClickable icon="times" onClick={close} />
          </div>
        )}
      </div>
    </div>
  );
}
