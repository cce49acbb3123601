import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { NamedPart } from '~/shell/ui/display/PartName';
import { InputText } from '~/shell/ui/inputs/InputText';

interface NameLineProps {
  id: string;
  /** label with the number of the track or module */
  title: string;
  titleClass?: string;
  name: string;
  maxLength: number;
  /** true if the track or module was created already, so its name can't be changed here */
  isMade: boolean;
  onChange: (name: string) => void;
  onRemove: () => void;
}

/** A field for the name of a proposed track or module, with a button to remove the proposal. */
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
