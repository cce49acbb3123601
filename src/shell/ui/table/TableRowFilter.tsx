/*
 * Shows a filter button whose panel has a text field and a button to clear it. Each change goes to
 * the parent at once, which does the filtering and reports through `hasFiltered` whether the icon
 * stays filled while the panel is closed. The text is kept here, outside the panel's content,
 * because the field is only mounted while the panel is open.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { DropdownContent } from '../dialogs/DropdownContent';
import { Icon } from '../display/Icon';
import { InputText } from '../inputs/InputText';
import './TableRowFilter.css';

interface TableRowFilterProps {
  hasFiltered: boolean;
  onFilter: (text: string) => void;
}

/** The panel focuses an element with `autofocus` when it opens. */
const takeFocusOnOpening = (input: HTMLInputElement | null) => {
  // Set by hand, because React's `autoFocus` prop calls `focus()` on mounting and leaves no
  // attribute in the page.
  if (input) input.autofocus = true;
};

/** Filter of a column: a button in the header that opens a text field. */
export function TableRowFilter({ hasFiltered, onFilter }: TableRowFilterProps) {
  const t = useTranslate();
  const [text, setText] = useState('');
  // Follows the panel through `onToggle`. The field is mounted anew on each opening, so its ref
  // runs again.
  const [isOpen, setIsOpen] = useState(false);

  // Typing and clearing both go through here, so the field and the parent's filter keep the same
  // text.
  const change = (next: string) => {
    onFilter(next);
    setText(next);
  };

  return (
    // biome-ignore lint/a11y: it only keeps clicks from the header cell, which sorts
    <div className="TableRowFilter" onClick={(event) => event.stopPropagation()}>
      <DropdownContent
        alignRight
        onToggle={setIsOpen}
        button={
          <div className="TableRowFilter__button icon-button">
            <Icon
              name={isOpen || hasFiltered ? 'filter' : 'custom-filter-outline'}
              label={t('vyx.all.input.filter')}
            />
          </div>
        }
      >
        <div className="TableRowFilter__menu">
          {isOpen && (
            <InputText
              id="search"
              size="small"
              placeholder={t('vyx.admin.Table.Filter')}
              value={text}
              onChange={(event) => change(event.target.value)}
              setRef={takeFocusOnOpening}
            />
          )}
          <div className="flex-end">
            <Button look="outlined" size="tiny" clickHandler={() => change('')}>
              {t('vyx.admin.Table.ClearFilter')}
            </Button>
          </div>
        </div>
      </DropdownContent>
    </div>
  );
}
