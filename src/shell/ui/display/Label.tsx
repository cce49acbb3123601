import type { MouseEvent } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setLabelEditMode } from '~/core/store/ui';
import { Placeholder } from '~/core/translation/Placeholder';
import { selectAreTextsEditable, useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '../../routes/useEditorRoute';
import { IconClickable } from '../buttons/IconClickable';
import './Label.css';
import { pressable } from '../behaviour/pressable';

interface LabelProps {
  /** key of the translated text, such as `vyx.all.save` */
  id: string;
  /** text whose first occurrence is replaced by `replaceTo` */
  replaceFrom?: string;
  replaceTo?: string;
  /** all other props fill the text's "{{name}}" placeholders */
  [placeholder: string]: unknown;
}

/** A translated text. Administrators can switch on a mode in which they edit such texts in place. */
export function Label(props: LabelProps) {
  const { id, replaceFrom, replaceTo } = props;
  const translated = useTranslate()(id, props);
  const text = replaceFrom && replaceTo ? translated.replace(replaceFrom, () => replaceTo) : translated;

  const isEditable = useAppSelector(selectAreTextsEditable);
  return isEditable ? <EditableLabel id={id} text={text} /> : <Placeholder>{text}</Placeholder>;
}

function EditableLabel({ id, text }: { id: string; text: string }) {
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();

  /** Prevents a click from reaching a surrounding button or link. */
  const only = (action: () => void) => (event: MouseEvent<HTMLElement>) => {
    event.stopPropagation();
    event.preventDefault();
    action();
  };

  return (
    <span className="text-noselect Label__editing">
      <span className="pointer" {...pressable(only(() => openEditor('label/edit', { labelId: id })))}>
        {text}
      </span>
      <IconClickable icon="times" onClick={only(() => dispatch(setLabelEditMode(false)))} />
    </span>
  );
}
