import type { ReactNode } from 'react';
import { Placeholder } from '~/core/translation/Placeholder';
import { classNames } from '../display/classNames';
import './NavItem.css';
import { pressable } from '../behaviour/pressable';

export interface NavItemProps {
  id?: string;
  testId?: string;
  label?: ReactNode;
  /** number after the label, hidden if it is 0 */
  count?: number;
  /** marks an entry that needs attention */
  alert?: boolean;
  active?: boolean;
  visible?: boolean;
  isNavExpanded?: boolean;
  clickHandler?: () => void;
  /** id of the panel that this entry opens as its tab */
  panelId?: string;
}

/** A tab, or an entry of a list of views. */
export function NavItem(props: NavItemProps) {
  const { id = '', testId, label, count, alert, active = false, visible, clickHandler, panelId } = props;
  if (visible === false) return null;
  return (
    <div
      id={id}
      data-testid={testId}
      className={classNames(
        'NavItem text-md text-noselect',
        active && 'NavItem--active',
        props.isNavExpanded && '--expanded',
      )}
      {...pressable(() => clickHandler?.(), panelId ? { role: 'tab' } : { isPressed: active })}
      {...(panelId && { 'aria-selected': active, 'aria-controls': panelId, tabIndex: active ? 0 : -1 })}
    >
      <span id={panelId && `${panelId}-name`}>
        <Placeholder>{label}</Placeholder>
      </span>
      {count ? <div className="NavItem__count label-light">{count}</div> : null}
      {alert && <div className="NavItem__alert" />}
    </div>
  );
}
