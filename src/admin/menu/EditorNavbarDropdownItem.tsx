/*
 * Draws one menu row as a button, with a small icon after the text if one is given. Callers pass
 * the label already translated.
 */
import { Icon } from '~/shell/ui/display/Icon';

interface EditorNavbarDropdownItemProps {
  label: string;
  onClick: () => void;
  id?: string;
  /** marks links that leave the application */
  icon?: string;
}

export const EditorNavbarDropdownItem = ({ label, onClick, id, icon }: EditorNavbarDropdownItemProps) => (
  <button type="button" id={id} className="EditorNavbarDropdownItem" onClick={onClick}>
    {label}
    {icon && <Icon name={icon} size="sm" />}
  </button>
);
