/*
 * Draws a button whose dropdown holds a search field, tickable options and a clear button. The
 * only state kept here is whether the list is open. Options, ticks and typed text belong to the
 * parent, which hears of changes through the callbacks and answers with new props. Opening runs
 * through `toggle`, which renders the menu first, then may focus its field, and then tells the
 * parent.
 */
import { useId, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';
import { TryAgain } from '~/shell/loading/TryAgain';
import { Button } from '~/shell/ui/buttons/Button';
import { DropdownContent } from '~/shell/ui/dialogs/DropdownContent';
import { classNames } from '~/shell/ui/display/classNames';
import type { IconName } from '~/shell/ui/display/Icon';
import { Spinner } from '~/shell/ui/display/Spinner';
import { InputText } from '~/shell/ui/inputs/InputText';
import { TickBox } from '~/shell/ui/inputs/TickBox';
import './DropdownCheckbox.css';

export interface CheckOption {
  /**
   * The list builds its React keys from `isHighlighted` and `value` together. A heading and an
   * ordinary option may therefore share a value, but two headings or two ordinary options may not.
   */
  value: string;
  label: string;
  isChecked: boolean;
  /** Only a part of the options in this group is ticked. */
  isPartial?: boolean;
  /** The option is the heading of a group. */
  isHighlighted?: boolean;
}

interface DropdownCheckboxProps {
  /**
   * An empty array hides the list and its caption, while the search field and the clear button
   * stay usable.
   */
  options: CheckOption[];
  placeholder: string;
  icon?: IconName;
  /** Number of active filters, shown beside the placeholder. */
  count: number;
  /**
   * Adds a spinner above the options without hiding them.
   */
  isFetching?: boolean;
  /**
   * Compared with undefined only, so any other value, even null, shows the message with the retry
   * button.
   */
  error?: unknown;
  onRetry: () => void;
  text: string;
  onText: (text: string) => void;
  onTick: (option: CheckOption, isChecked: boolean) => void;
  onClear: () => void;
  onToggleList?: (isOpen: boolean) => void;
}

/** A button that opens a list of options to tick, with a search field. */
export function DropdownCheckbox(props: DropdownCheckboxProps) {
  const { placeholder, icon, count } = props;
  const [isOpen, setIsOpen] = useState(false);

  // Refers to the wrapper, which is rendered even while the list is closed. Its content is not.
  const menu = useRef<HTMLDivElement>(null);

  function toggle(next: boolean, isByKey: boolean) {
    // The menu's content exists only while `isOpen` is true. An ordinary state update could render
    // it after this function has ended, and the search for the input below would then find nothing
    // to focus.
    flushSync(() => setIsOpen(next));
    // After a tap, a focused field would open a phone's keyboard over the list.
    if (next && isByKey) menu.current?.querySelector('input')?.focus();
    // Runs on closing too, with false. A parent that ignores the argument reacts to both.
    props.onToggleList?.(next);
  }

  return (
    <div className="DropdownCheckbox">
      <DropdownContent
        alignRight
        onToggle={toggle}
        button={
          <Button
            look="outlined"
            size="small"
            icon={icon}
            customClass={classNames('DropdownCheckbox__button', isOpen && 'DropdownCheckbox__button--focus')}
          >
            {count > 0 ? `${placeholder} (${count})` : placeholder}
          </Button>
        }
      >
        <div ref={menu} className="DropdownCheckbox__menu">
          {isOpen && <CheckMenu {...props} />}
        </div>
      </DropdownContent>
    </div>
  );
}

/**
 * Mounted anew at each opening, so anything that must outlast closing belongs in the props. The
 * generated id plus the option's index ties each box to its label.
 */
function CheckMenu(props: DropdownCheckboxProps) {
  const { options, isFetching, error, onRetry, text, onText, onTick, onClear } = props;
  const t = useTranslate();
  const id = useId();
  return (
    <>
      <InputText
        id="groupFilter"
        label={t('vyx.leaderboard.search')}
        value={text}
        onChange={({ target }) => onText(target.value)}
      />
      {isFetching && <Spinner />}
      {error !== undefined && (
        <div className="DropdownCheckbox__failed" role="status">
          <TryAgain size="tiny" text={t('vyx.home.loaderror')} error={error} onRetry={onRetry} />
        </div>
      )}
      {options.length > 0 && (
        <>
          <p id={id}>{t('vyx.leaderboard.filterByModule')}</p>
          <ul className="DropdownCheckbox__list" aria-labelledby={id}>
            {options.map((option, index) => (
              <li
                key={`${option.isHighlighted ?? false} ${option.value}`}
                className={option.isHighlighted ? 'DropboxCheckbox__li--highlight' : undefined}
              >
                <TickBox
                  id={`${id}${index}`}
                  label={option.label}
                  checked={option.isChecked}
                  isPartial={option.isPartial}
                  onChange={({ target }) => onTick(option, target.checked)}
                />
                <label htmlFor={`${id}${index}`}>{option.label}</label>
              </li>
            ))}
          </ul>
        </>
      )}
      <div className="DropdownCheckbox__footer">
        <Button size="tiny" look="outlined" clickHandler={onClear}>
          {t('vyx.all.clear')}
        </Button>
      </div>
    </>
  );
}
