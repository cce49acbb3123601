/*
 * Lets people enter a colour as hexadecimal digits or choose it in a picker that opens from a
 * preview. Both ways end in `change`, which stores the digits without "#" in the field and then
 * tells the callers. The "#" is put back only for the preview and the picker. A `value` that
 * arrives late takes the same path, through an effect.
 */
import { type ChangeEvent, Suspense, useEffect, useEffectEvent, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '../../loading/lazyScreen';
import { DropdownContent } from '../dialogs/DropdownContent';
import { classNames } from '../display/classNames';
import { FieldFrame } from './FieldFrame';
import './InputColor.css';
import { OfPart } from '../display/PartName';
import { shownText } from './InputText';
import { type FieldProps, useField } from './useField';

const ColorPicker = lazyScreen(() => import('./ColorPicker'), 'default', { isOptional: true });

interface ColorChange {
  id?: string;
  name?: string;
  /** hexadecimal digits without "#" */
  value: string;
}

/** `event` is undefined if the colour comes from the picker. */
type ColorHandler = (event: ChangeEvent<HTMLInputElement> | undefined, change: ColorChange) => void;

interface InputColorProps extends Omit<FieldProps, 'changeHandler' | 'onChange'> {
  /** hexadecimal digits without "#" */
  value?: string | null;
  /** shown if there is no `value`, until the first edit */
  initialValue?: string | null;
  /** class of the text field */
  className?: string;
  placeholder?: string;
  /** called before `onChange` */
  changeHandler?: ColorHandler;
  onChange?: ColorHandler;
  /** side to which the picker opens */
  align?: 'left' | 'right';
}

export function InputColor(props: InputColorProps) {
  // `className` is taken out of `shared` because `FieldFrame` would put it on the outer box
  // instead of the text field.
  const { id, name, value, className, align = 'right', disabled, changeHandler, onChange, ...shared } = props;
  const t = useTranslate();
  const [isOpen, setIsOpen] = useState(false);

  // The picker passes only the colour, so `event` stays undefined for it. Typing "#00ff00" or
  // picking it gives the same record, with `value` "00ff00". `field` is declared further down,
  // which works because `change` runs only after rendering has reached that declaration.
  function change(color: string, event?: ChangeEvent<HTMLInputElement>) {
    const digits = color.replace('#', '');
    field.enter(digits);
    const record = { id, name, value: digits };
    changeHandler?.(event, record);
    onChange?.(event, record);
  }
  const field = useField({
    ...shared,
    id,
    name,
    value,
    disabled,
    onChange: (event: ChangeEvent<HTMLInputElement>) => change(event.target.value, event),
  });
  const digits = shownText({ ...props, value: field.value }, field.isEdited);

  // If `value` arrives after the first rendering, calls `onChange` with it, as if people had chosen this
  // colour.
  const [isEmptyAtFirst] = useState(!digits);
  // Stays undefined if the field showed digits at first or people have edited it, so a late
  // `value` never replaces their input. If `value` goes from undefined to "00ff00", the handlers
  // get "00ff00" without an event.
  const arrived = isEmptyAtFirst && !field.isEdited ? value : undefined;
  // The effect event calls the `change` of the latest rendering, with its current handlers,
  // without being a dependency. With `change` as a dependency, the effect would run after every
  // rendering, because the function is new each time.
  const takeIn = useEffectEvent(change);
  useEffect(() => {
    if (arrived) takeIn(arrived);
  }, [arrived]);

  const preview = (
    <div className="InputColor__preview" style={{ backgroundColor: digits && `#${digits}` }}>
      <span className="visually-hidden">{t('vyx.ui.choosecolor')}</span>
      <OfPart />
    </div>
  );
  return (
    <FieldFrame {...shared} block="InputColor" field={field}>
      <div className="flex-row-2-col InputColor__box">
        <input
          type="text"
          className={classNames('FieldFrame__box', className)}
          value={digits}
          maxLength={7}
          placeholder={props.placeholder}
          required={props.required}
          autoComplete="new-password"
          spellCheck={false}
          {...field.control}
        />
        <div className="InputColor__container">
          {disabled ? (
            preview
          ) : (
            <DropdownContent button={preview} alignRight={align === 'left'} onToggle={setIsOpen}>
              <div
                className={`InputColor__Sketch InputColor__Sketch--${align === 'left' ? 'left' : 'right'}`}
              >
                {isOpen && (
                  <Suspense>
                    <ColorPicker color={`#${digits}`} onChange={change} />
                  </Suspense>
                )}
              </div>
            </DropdownContent>
          )}
        </div>
      </div>
    </FieldFrame>
  );
}
