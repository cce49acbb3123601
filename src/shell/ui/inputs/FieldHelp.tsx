/*
 * Puts the help of a field behind a question mark that is named after the field's caption, or
 * renders nothing without help.
 */
import { Help } from '../dialogs/Help';
import { NamedPart } from '../display/PartName';
import type { FieldProps } from './useField';

/** The question mark beside a caption. */
export function FieldHelp({
  help,
  helperTitle,
  label: caption,
}: Pick<FieldProps, 'help' | 'helperTitle' | 'label'>) {
  if (!help) return null;
  // An object with a `label` brings its own style class; other help is itself the content.
  const { label, customClass } =
    typeof help === 'object' && 'label' in help ? help : { label: help, customClass: undefined };
  return (
    <NamedPart name={caption}>
      <Help title={helperTitle} customClass={customClass}>
        {label}
      </Help>
    </NamedPart>
  );
}
