/*
 * Draws a centred notice from the texts and icon it is given, without state or actions of its own.
 */
import type { ReactNode } from 'react';
import { Icon, type IconName } from './Icon';
import './ResourceNotFound.css';

interface ResourceNotFoundProps {
  title?: ReactNode;
  description?: ReactNode;
  icon?: IconName;
  /** colour of the icon: "warning", "danger", "info" or "success" */
  typeMessage?: string;
}

export function ResourceNotFound(props: ResourceNotFoundProps) {
  // `typeMessage` only ends up in the icon's style class, so it has no effect without an `icon`.
  // An unknown value gives a class such as `ResourceNotFound_Header__Icon--other`.
  const { title, description, icon, typeMessage = 'warning' } = props;
  return (
    <div className="ResourceNotFound">
      <div className="ResourceNotFound_Container">
        <div className="ResourceNotFound_Header">
          {icon && <Icon name={icon} className={`ResourceNotFound_Header__Icon--${typeMessage}`} />}
        </div>
        <h1 className="ResourceNotFound_Title">{title}</h1>
        <span className="ResourceNotFound_Description">{description}</span>
      </div>
    </div>
  );
}
