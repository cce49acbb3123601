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
  /** whether its own nodes are shown; it may have none */
  isOpen?: boolean;
  /** its place among those beside it and their number, where not all of them are drawn */
  place?: readonly [position: number, count: number];
  isTicked: boolean;
  isPartial: boolean;
  /** the search leaves it out */
  isHidden?: boolean;
  /** the Tab key reaches it */
  isActive: boolean;
}

/** For the node that people come back to. */
function takeFocus(row: HTMLElement | null) {
  if (row && document.activeElement?.contains(row)) row.focus({ preventScroll: true });
}

function Row<Node extends object>(props: TreeNodeRowProps<Node>) {
  const { look, acts, node, id, isOpen, place, isTicked, isPartial, isHidden, isActive } = props;
  const { status, customRenderBeforeLabel }: NodeExtras = node;
  const label = String((node as Record<string, unknown>)[look.labelField] ?? '');
  const isMarked = look.showInactiveGroupsOnRed && status === false;
  const hasBox = look.hasBoxes && !look.hideCheckActionButton?.includes(id);
  // Without a box of its own a name would press whatever else on the page has that id.
  const boxId = hasBox ? String(id) : undefined;
  const open = (event: MouseEvent<HTMLElement>) => acts.current?.defaultAction?.(id, event);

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
          look.isPressable && 'Treeview_li_pointer',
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
          // A press on the help doesn't act on the node.
          <span onClick={(event) => event.stopPropagation()}>
            <NamedPart name={label}>{customRenderBeforeLabel.help(isActive ? 0 : -1)}</NamedPart>
          </span>
        )}
        <label htmlFor={boxId} className="text-noselect">
          {label}
        </label>
        <NodeActions {...{ look, acts, id, label, isActive }} />
      </div>
    </div>
  );
}

/** The line of one node. Among thousands only those are drawn anew that have changed. */
export const TreeNodeRow = memo(Row) as typeof Row;
