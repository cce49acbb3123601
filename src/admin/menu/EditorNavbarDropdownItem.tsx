import { Icon } from '~/shell/ui/Icon';

interface EditorNavbarDropdownItemProps {
  label: string;
  onClick: () => void;
  id?: string;
  /** for what opens elsewhere */
  icon?: string;
}

export const EditorNavbarDropdownItem = ({ label, onClick, id, icon }: EditorNavbarDropdownItemProps) => (
  <button type="button" id={id} className="EditorNavbarDropdownItem" onClick={onClick}>
    {label}
    {icon && <Icon name={icon} size="sm" />}
  </button>
);
