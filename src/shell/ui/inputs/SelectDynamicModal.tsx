/*
 * Lists options in a dialog where each can be renamed in place or deleted after a question, and
 * new ones added at the end. `edited` decides which option turns into a text row, so at most one
 * is renamed at a time. The text row waits for the caller's callback and then ends the editing.
 * The list itself is never changed here: it shows whatever `options` the caller passes next.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '../behaviour/pressable';
import { Button } from '../buttons/Button';
import { ICON_ACTIONS } from '../buttons/iconActions';
import { Modal } from '../dialogs/Modal';
import { Icon } from '../display/Icon';
import { OptionTextRow } from './OptionTextRow';
import type { SelectOption } from './Select';
import './SelectDynamicModal.css';

/** Actions on the options. The caller saves the change and then passes the new `options`. */
export interface OptionActions {
  /**
   * Should return the promise of the saving: the text row waits for it, and clears the text only
   * if it succeeds.
   */
  onAdd?: (text: string) => unknown;
  /**
   * Gets the option as it was before the change, besides its value and the new text. If the
   * returned promise fails, the row stays open with the typed text.
   */
  onEdit?: (value: SelectOption['value'], text: string, option: SelectOption) => unknown;
  onDelete?: (option: SelectOption) => unknown;
  /** consequences of a deletion, shown in the question before it */
  deletionNote?: (option: SelectOption) => string;
}

interface SelectDynamicModalProps extends OptionActions {
  /** name of the list of options */
  label?: string;
  options: SelectOption[];
  onClickOutside?: () => void;
}

/**
 * Defined outside the component so that the ref stays the same between renderings. React then
 * calls it when the edit button appears, not at every rendering, which would pull the focus back.
 */
const focus = (element: HTMLElement | null) => element?.focus();

/** Dialog to manage a select box's options, without the option with the value 0, which means "none". */
export function SelectDynamicModal(props: SelectDynamicModalProps) {
  const { label = '', options, onAdd, onEdit, onDelete, deletionNote, onClickOutside } = props;
  const t = useTranslate();
  const text = (key: string) => t(`vyx.admin.SelectDynamicModal.${key}`);
  // Without a note, `filter` drops the missing part, so the question does not end in blank lines.
  // With one, an empty line separates the two texts.
  const questionAbout = (option: SelectOption) =>
    [text('MessageAlert'), deletionNote?.(option)].filter(Boolean).join('\n\n');
  // Undefined means that no option is being edited; only then is the row for adding an option
  // shown.
  const [edited, setEdited] = useState<SelectOption['value']>();
  /** the option that people edited last; its edit button gets the focus back */
  const [lastEdited, setLastEdited] = useState<SelectOption['value']>();

  // Sets both states, because ending the editing clears only `edited`. `lastEdited` remains, so
  // when the text row gives way to the normal entry, its edit button takes the focus.
  function edit(value: SelectOption['value']) {
    setEdited(value);
    setLastEdited(value);
  }

  return (
    <Modal title={`${text('LblManage')} ${label}`} small onClickOutside={onClickOutside}>
      <div className="SelectDynamicModal">
        {options
          .filter(({ value }) => Number(value) !== 0)
          .map((option) =>
            option.value === edited ? (
              <OptionTextRow
                key={option.value}
                placeholder={`${text('LblEdit')} ${label}`}
                start={option.label}
                onConfirm={(next) => onEdit?.(option.value, next, option)}
                onEnd={() => setEdited(undefined)}
              />
            ) : (
              <div key={option.value} className="SelectDynamicModal__item">
                {onEdit && (
                  <div
                    ref={option.value === lastEdited ? focus : undefined}
                    className="SelectDynamicModal__icon pointer icon-button"
                    {...pressable(() => edit(option.value), {
                      label: `${t(ICON_ACTIONS.pen)} ${option.label}`,
                    })}
                  >
                    <Icon name="pen" />
                  </div>
                )}
                <span>{option.label}</span>
                {onDelete && (
                  <Button
                    look="danger"
                    size="tiny"
                    icon="trash-alt"
                    label={`${t(ICON_ACTIONS['trash-alt'])} ${option.label}`}
                    clickHandler={() => window.confirm(questionAbout(option)) && onDelete(option)}
                  />
                )}
              </div>
            ),
          )}
        {onAdd && edited === undefined && (
          <OptionTextRow placeholder={`${text('LblInsert')} ${label}`} onConfirm={onAdd} />
        )}
      </div>
    </Modal>
  );
}
