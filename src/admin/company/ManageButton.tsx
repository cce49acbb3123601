import { useFormContext, useWatch } from 'react-hook-form';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { useFormActions } from '../kit/form/formActions';
import { isScreenOffered } from '../rights';
import { InfoLabel } from './InfoLabel';
import type { Place, PlacedElement } from './placed';

interface ManagedText {
  /** translation key of the button's label */
  label: string;
  command: EditorCommand;
  /**
   * name of the form field that switches the text on, such as the terms of use; while the field is off, the
   * button is disabled
   */
  needs?: string;
  isWritten?: (state: StoreState) => boolean;
}

/** A button that saves changes and then opens the editor of a text or setting of the company's. */
export function manageButton({ label, command, needs, isWritten = () => true }: ManagedText) {
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  return function ManageButton() {
    const t = useTranslate();
    const openEditor = useEditorRoute();
    const { saveFirst } = useFormActions();
    const { control, setValue } = useFormContext();
    const isOn = useWatch({ control, name: needs ?? '' }) === true;
    const hasText = useAppSelector(isWritten);
    function open() {
      // The form can't be saved if a text is switched on but not written yet, so switch it off. Saving the
      // text in its own editor switches it on again.
      if (needs && !hasText) setValue(needs, false);
      saveFirst(() => openEditor(command));
    }
    return (
      <div
        className={classNames(
          'FormEngine__Field InstanceFormV2__InputWithButton',
          needs && isOn && !hasText && 'InstanceFormV2__InputWithButton--RequiredField',
        )}
      >
        <Button look="outlined" size="tiny" disabled={needs !== undefined && !isOn} clickHandler={open}>
          {t(label)}
        </Button>
      </div>
    );
  };
}

interface Managed {
  /** translation keys of the label, the help text and the button */
  label: string;
  help: string;
  button: string;
  command: EditorCommand;
}

/** A label and a button for a separate editor, shown only to people who may open it. */
export function managed({ tab, ...at }: Place, { label, help, button, command }: Managed): PlacedElement[] {
  const caption = () => <InfoLabel label={label} help={help} />;
  const isOffered = (state: StoreState) => isScreenOffered(state, command);
  return [caption, manageButton({ label: button, command })].map((component) => ({
    ...at,
    element: { tab, component, isOffered },
  }));
}
