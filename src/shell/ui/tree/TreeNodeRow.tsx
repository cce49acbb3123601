// biome-ignore-all lint/a11y/useKeyWithClickEvents: the keyboard works on the node as a whole, in treeKeys.ts
// biome-ignore-all lint/a11y/noStaticElementInteractions: the same
import type { MouseEvent } from 'react';
import { classNames } from '../classNames';
import { Icon } from '../Icon';
import { TickBox } from '../TickBox';
import { NodeActions } from './NodeActions';
import type { NodeExtras, NodeId, TreeModel } from './types';

interface TreeNodeRowProps<Node extends object> {
  tree: TreeModel<Node>;
  node: Node;
  id: NodeId;
  level: number;
  hasChildren: boolean;
}

/** The line of one node. */
export function TreeNodeRow<Node extends object>(nodeProps: TreeNodeRowProps<Node>) {
  const { tree, node, id, level, hasChildren } = nodeProps;
  const { props } = tree;
  const { status, customRenderBeforeLabel }: NodeExtras = node;
  const label = String((node as Record<string, unknown>)[props.labelField] ?? '');
  const isMarked = props.showInactiveGroupsOnRed && status === false;
  const isHidden = tree.isFilteredOut(node);
  const isActive = node === tree.active;
  const isCollapsed = tree.isCollapsed(id);
  const isTicked = tree.isTicked(id);
  const hasBox = props.checkAction && !props.hideCheckActionButton?.includes(id);
  const open = (event: MouseEvent<HTMLElement>) => props.defaultAction?.(id, event);

  return (
    <div
      role="treeitem"
      tabIndex={isActive ? 0 : -1}
      data-node={id}
      aria-label={props.hideIdColumn ? label : `${id} ${label}`}
      aria-level={level}
      aria-expanded={hasChildren ? !isCollapsed : undefined}
      aria-checked={hasBox ? (tree.isPartial(id) ? 'mixed' : isTicked) : undefined}
      aria-selected={props.checkAction ? undefined : isTicked}
      hidden={isHidden}
      className={classNames('Treeview__li', isHidden && 'Treeview__li--hidden')}
    >
      <div className="Treeview__checkbox">
        {hasBox && (
          <TickBox
            id={String(id)}
            label={label}
            checked={isTicked}
            isPartial={tree.isPartial(id)}
            disabled={props.disabled}
            tabIndex={-1}
            onChange={(event) => tree.tick(node, event)}
          />
        )}
      </div>
      {!props.hideIdColumn && (
        <div className="Treeview_li_id">
          <label
            htmlFor={String(id)}
            className={classNames('Treeview_Id text-noselect', isMarked && 'Treeview_Id--inactive')}
            onClick={open}
          >
            {`${id} `}
          </label>
        </div>
      )}
      <div
        data-testid={`${props.testId ?? ''}__Item`}
        className={classNames(
          'Treeview_li_cascade',
          props.defaultAction && 'Treeview_li_pointer',
          isTicked && 'Treeview__li--selected',
          isHidden && 'Treeview__li--hidden',
          isMarked && 'Treeview_Label--inactive',
        )}
        onClick={open}
      >
        {hasChildren && (
          <div
            className="Treeview__icon icon-button"
            onClick={(event) => {
              event.stopPropagation();
              tree.toggle(String(id));
            }}
          >
            <Icon name={isCollapsed ? 'chevron-right' : 'chevron-down'} size="xs" />
          </div>
        )}
        {props.customRenderBeforeLabel && customRenderBeforeLabel?.help && (
          // Whoever presses the help wants to read it, not to act on the node.
          <span onClick={(event) => event.stopPropagation()}>{customRenderBeforeLabel.help}</span>
        )}
        <label htmlFor={String(id)} className="text-noselect">
          {label}
        </label>
        <NodeActions tree={props} id={id} label={label} isActive={isActive} t={tree.t} />
      </div>
    </div>
  );
}
