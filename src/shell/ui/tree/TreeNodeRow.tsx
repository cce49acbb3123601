// biome-ignore-all lint/a11y/useKeyWithClickEvents: the keyboard works on the node as a whole, in treeKeys.ts
// biome-ignore-all lint/a11y/noStaticElementInteractions: the same
import { type MouseEvent, memo } from 'react';
import { classNames } from '../display/classNames';
import { Icon } from '../display/Icon';
import { NamedPart } from '../display/PartName';
import { TickBox } from '../inputs/TickBox';
import { NodeActions } from './NodeActions';
import type { NodeExtras, NodeId, TreeModel } from './types';

interface TreeNodeRowProps<Node extends object> extends Pick<TreeModel<Node>, 'look' | 'acts'> {
  node: Node;
  id: NodeId;
  level: number;
  /** whether the children are shown; undefined for a node without children */
  isOpen?: boolean;
  /** position among the siblings and their number, for trees that only render visible nodes */
  place?: readonly [position: number, count: number];
  isTicked: boolean;
  isPartial: boolean;
  /** hidden by the search */
  isHidden?: boolean;
  /** the Tab key can reach this node */
  isActive: boolean;
}

/** Focuses the node whose editor people have just left. */
function takeFocus(row: HTMLElement | null) {
  if (row && document.activeElement?.contains(row)) row.focus({ preventScroll: true });
}

function Row<Node extends object>(props: TreeNodeRowProps<Node>) {
  const { look, acts, node, id, isOpen, place, isTicked, isPartial, isHidden, isActive } = props;
  const { status, isFixed, customRenderBeforeLabel }: NodeExtras = node;
  const label = String((node as Record<string, unknown>)[look.labelField] ?? '');
  const isMarked = look.showInactiveGroupsOnRed && status === false;
  const hasBox = look.hasBoxes && !look.hideCheckActionButton?.includes(id);
  // Without a checkbox the label must not refer to an id, because it would activate any other element with
  // that id.
  const boxId = hasBox ? String(id) : undefined;
  const open = isFixed
    ? undefined
    : (event: MouseEvent<HTMLElement>) => acts.current?.defaultAction?.(id, event);

  return (
    <div
      ref={look.openedId === id ? takeFocus : undefined}
      role="treeitem"
      tabIndex={isActive ? 0 : -1}
      data-node={id}
      aria-label={look.hideIdColumn ? label : `${id} ${label}`}
      aria-level={props.level}
      aria-posinset={place?.[0]}
      aria-setsize={place?.[1]}
      aria-expanded={isOpen}
      aria-checked={hasBox ? (isPartial ? 'mixed' : isTicked) : undefined}
      aria-selected={look.hasBoxes ? undefined : isTicked}
      hidden={isHidden}
      className={classNames('Treeview__li', isHidden && 'Treeview__li--hidden')}
    >
      <div className="Treeview__checkbox">
        {hasBox && (
          <TickBox
            id={boxId}
            label={label}
            checked={isTicked}
            isPartial={isPartial}
            disabled={look.disabled}
            tabIndex={-1}
            onChange={(event) => acts.current?.tick(node, event)}
          />
        )}
      </div>
      {!look.hideIdColumn && (
        <div className="Treeview_li_id">
          <label
            htmlFor={boxId}
            className={classNames('Treeview_Id text-noselect', isMarked && 'Treeview_Id--inactive')}
            onClick={open}
          >
            {`${id} `}
          </label>
        </div>
      )}
      <div
        data-testid={`${look.testId ?? ''}__Item`}
        className={classNames(
          'Treeview_li_cascade',
          look.isPressable && !isFixed && 'Treeview_li_pointer',
          isTicked && 'Treeview__li--selected',
          isHidden && 'Treeview__li--hidden',
          isMarked && 'Treeview_Label--inactive',
        )}
        onClick={open}
      >
        {isOpen !== undefined && (
          <div
            className="Treeview__icon icon-button"
            onClick={(event) => {
              event.stopPropagation();
              acts.current?.toggle(String(id));
            }}
          >
            <Icon name={isOpen ? 'chevron-down' : 'chevron-right'} size="xs" />
          </div>
        )}
        {look.customRenderBeforeLabel && customRenderBeforeLabel?.help && (
          // A click on the help icon must not open the node.
          <span onClick={(event) => event.stopPropagation()}>
            <NamedPart name={label}>{customRenderBeforeLabel.help(isActive ? 0 : -1)}</NamedPart>
          </span>
        )}
        <label htmlFor={boxId} className="text-noselect">
          {label}
        </label>
        {!isFixed && <NodeActions {...{ look, acts, id, label, isActive }} />}
      </div>
    </div>
  );
}

/** Memoised, because a tree may have thousands of nodes. */
export const TreeNodeRow = memo(Row) as typeof Row;
