import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { NamedPart } from '~/shell/ui/display/PartName';
import { InputText } from '~/shell/ui/inputs/InputText';

interface NameLineProps {
  id: string;
  /** its place, as people count */
  title: string;
  titleClass?: string;
  name: string;
  maxLength: number;
  /** it is there already, and stays as it is */
  isMade: boolean;
  onChange: (name: string) => void;
  onRemove: () => void;
}

/** The name of a track or a module, to be corrected or removed. */
export function NameLine({ id, title, titleClass, name, maxLength, isMade, ...acts }: NameLineProps) {
  return (
    <div className="SmartWizardMainStepsTracks__Line">
      <span className={titleClass} aria-hidden>
        {title}
      </span>
      <InputText
        id={id}
        ariaLabel={title}
        value={name}
        disabled={isMade}
        onChange={({ target }) => acts.onChange(target.value.slice(0, maxLength))}
      />
      {!isMade && (
        <NamedPart name={title}>
          <IconClickable icon="trash-alt" onClick={acts.onRemove} />
        </NamedPart>
      )}
    </div>
  );
}
