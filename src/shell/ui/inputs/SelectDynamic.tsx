/*
 * Combines a select box with a button that opens and closes a dialog for managing its options.
 * Both get the same `options`, so a change appears in both once the caller passes a new list. The
 * open state lives here, and the dialog is mounted only while open, so its editing state starts
 * afresh each time.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { classNames } from '../display/classNames';
import { Select, type SelectProps } from './Select';
import { type OptionActions, SelectDynamicModal } from './SelectDynamicModal';

interface SelectDynamicProps extends Omit<SelectProps, 'label' | 'children'>, OptionActions {
  /** name of the list of options */
  label?: string;
}

/** A select box with a button to add, rename and delete options. Only actions with a callback are offered. */
export function SelectDynamic(props: SelectDynamicProps) {
  // `customClass` and `style` are taken out because they belong to the outer element, which also
  // holds the dialog. The callbacks and `deletionNote` go only to the dialog, and what remains in
  // `select` goes to the select box.
  const { label, options, customClass, style, onAdd, onEdit, onDelete, deletionNote, ...select } = props;
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div className={classNames('SelectDynamic', customClass)} style={style}>
      <Select {...select} label={label} options={options}>
        {(onAdd || onEdit || onDelete) && (
          <Button
            look="outlined"
            size="tiny"
            icon="ellipsis-h"
            label={t('vyx.admin.SelectDynamicModal.LblManage')}
            clickHandler={() => setIsOpen(!isOpen)}
          />
        )}
      </Select>
      {isOpen && (
        <SelectDynamicModal
          {...{ label, options, onAdd, onEdit, onDelete, deletionNote }}
          onClickOutside={() => setIsOpen(false)}
        />
      )}
    </div>
  );
}
