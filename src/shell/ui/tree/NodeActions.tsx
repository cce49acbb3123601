import type { MouseEvent } from 'react';
import type { Translate } from '~/core/translation/translate';
import { Icon } from '../Icon';
import { ICON_ACTIONS } from '../iconActions';
import { pressable } from '../pressable';
import type { NodeId, TreeviewProps } from './types';

/**
 * The icons of a node, in their order. `keeps` says whether a click stays here instead of reaching the node's
 * row: never, while the icon is enabled, or always.
 */
const ICONS = [
  { action: 'deleteAction', icon: 'trash-alt', text: ICON_ACTIONS['trash-alt'], keeps: 'never' },
  { action: 'editAction', icon: 'pen', text: ICON_ACTIONS.pen, keeps: 'never' },
  { action: 'addAction', icon: 'plus', text: ICON_ACTIONS.plus, keeps: 'never' },
  { action: 'selectAction', icon: 'chevron-right', text: 'vyx.admin.InputThumb.BtnSelect', keeps: 'enabled' },
  { action: 'unselectAction', icon: 'chevron-left', text: 'vyx.admin.Treeview.Unselect', keeps: 'enabled' },
  { action: 'settingsAction', icon: 'wrench', text: 'vyx.admin.editorNavBar.InstanceEdit', keeps: 'always' },
] as const;

type ActionName = (typeof ICONS)[number]['action'];

interface NodeActionsProps {
  tree: Pick<TreeviewProps<object>, ActionName | 'disabled' | 'hideDeleteActionButton'>;
  id: NodeId;
  label: string;
  /** the Tab key reaches the icons of this node */
  isActive: boolean;
  t: Translate;
}

export function NodeActions({ tree, id, label, isActive, t }: NodeActionsProps) {
  const hidesDelete = tree.hideDeleteActionButton?.includes(id);

  return (
    <div className="Treeview__action-icons">
      {ICONS.map(({ action, icon, text, keeps }) => {
        const act = tree[action];
        if (!act || (action === 'deleteAction' && hidesDelete)) return null;
        const isDisabled = action !== 'deleteAction' && Boolean(tree.disabled);
        const press = (event: MouseEvent<HTMLElement>) => {
          if (keeps === 'always' || (keeps === 'enabled' && !isDisabled)) event.stopPropagation();
          if (!isDisabled) act(id, event);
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
