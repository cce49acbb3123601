import type { ChangeEvent } from 'react';
import { classNames } from '../classNames';
import { TreeNodeRow } from './TreeNodeRow';
import type { NodeId, TreeviewProps } from './types';

/** What every node reads of its tree. */
export interface TreeModel<Node extends object> {
  props: TreeviewProps<Node>;
  children: Map<unknown, Node[]>;
  isTicked: (id: NodeId) => boolean;
  isPartial: (id: NodeId) => boolean;
  isCollapsed: (id: NodeId) => boolean;
  isFilteredOut: (node: Node) => boolean;
  toggle: (id: string) => void;
  tick: (node: Node, event: ChangeEvent<HTMLInputElement>) => void;
  /** the one node that the Tab key reaches */
  active?: Node;
}

interface TreeBranchProps<Node extends object> {
  tree: TreeModel<Node>;
  nodes: Node[];
  isCollapsed?: boolean;
}

/** The lists below the first one. */
export function TreeBranch<Node extends object>({ tree, nodes, isCollapsed }: TreeBranchProps<Node>) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a list inside a tree is a group of its nodes
    <ul
      role="group"
      data-testid={tree.props.testId}
      className={classNames('Treeview__list', isCollapsed && 'Treeview--collapsed')}
    >
      <TreeNodes tree={tree} nodes={nodes} />
    </ul>
  );
}

export function TreeNodes<Node extends object>({ tree, nodes }: { tree: TreeModel<Node>; nodes: Node[] }) {
  const { keyField, labelField, checkAction } = tree.props;
  return nodes.map((node) => {
    const fields = node as Record<string, unknown>;
    const id = fields[keyField] as NodeId;
    const below = id ? tree.children.get(id) : undefined;
    const isCollapsed = tree.isCollapsed(id);
    const isTicked = tree.isTicked(id);

    // A node that the filter leaves out may still have others below it: they move up in its place.
    const role = tree.isFilteredOut(node)
      ? { role: 'none' }
      : {
          role: 'treeitem',
          tabIndex: node === tree.active ? 0 : -1,
          'data-node': id,
          'aria-label': String(fields[labelField] ?? id),
          'aria-expanded': below && !isCollapsed,
          'aria-checked': checkAction && (tree.isPartial(id) ? ('mixed' as const) : isTicked),
          'aria-selected': checkAction ? undefined : isTicked,
        };
    return (
      <li key={id} {...role}>
        <TreeNodeRow tree={tree} node={node} id={id} hasChildren={Boolean(below)} />
        {below && <TreeBranch tree={tree} nodes={below} isCollapsed={isCollapsed} />}
      </li>
    );
  });
}
