import type { MouseEvent } from 'react';
import { pressable } from '../behaviour/pressable';
import { ICON_ACTIONS } from '../buttons/iconActions';
import { Icon } from '../display/Icon';
import type { NodeId, TreeModel, TreeviewProps } from './types';

/**
 * Icons of a node, in their order. `keeps` tells when a click on the icon must not also click the node:
 * never, while the icon is enabled, or always.
 */
const ICONS = [
  { action: 'deleteAction', icon: 'trash-alt', text: ICON_ACTIONS['trash-alt'], keeps: 'never' },
  { action: 'editAction', icon: 'pen', text: ICON_ACTIONS.pen, keeps: 'never' },
  { action: 'addAction', icon: 'plus', text: ICON_ACTIONS.plus, keeps: 'never' },
  { action: 'selectAction', icon: 'chevron-right', text: 'vyx.admin.InputThumb.BtnSelect', keeps: 'enabled' },
  { action: 'unselectAction', icon: 'chevron-left', text: 'vyx.admin.Treeview.Unselect', keeps: 'enabled' },
  { action: 'settingsAction', icon: 'wrench', text: 'vyx.admin.editorNavBar.InstanceEdit', keeps: 'always' },
] as const;

/** Names of the actions that the tree offers, separated by commas. */
export const iconsOf = <Node extends object>(props: TreeviewProps<Node>) =>
  ICONS.map(({ action }) => action)
    .filter((action) => props[action])
    .join();

interface NodeActionsProps<Node extends object> extends Pick<TreeModel<Node>, 'look' | 'acts'> {
  id: NodeId;
  label: string;
  /** the Tab key can reach this node's icons */
  isActive: boolean;
}

export function NodeActions<Node extends object>(props: NodeActionsProps<Node>) {
  const { look, acts, id, label, isActive } = props;
  const { t } = look;
  const hidesDelete = look.hideDeleteActionButton?.includes(id);
  const offered = look.icons.split(',');

  return (
    <div className="Treeview__action-icons">
      {ICONS.map(({ action, icon, text, keeps }) => {
        if (!offered.includes(action) || (action === 'deleteAction' && hidesDelete)) return null;
        const isDisabled = action !== 'deleteAction' && Boolean(look.disabled);
        const press = (event: MouseEvent<HTMLElement>) => {
          if (keeps === 'always' || (keeps === 'enabled' && !isDisabled)) event.stopPropagation();
          if (!isDisabled) acts.current?.[action]?.(id, event);
        };
        return (
          <div
            key={action}
            className="Treeview__action-icon icon-button"
            title={t(text)}
            {...pressable(press, { disabled: isDisabled })}
            tabIndex={isActive && !isDisabled ? 0 : -1}
          >
            <Icon name={icon} label={`${t(text)} ${label}`} />
          </div>
        );
      })}
    </div>
  );
}
