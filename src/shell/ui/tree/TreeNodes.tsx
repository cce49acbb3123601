/*
 * Draws a tree recursively: a node becomes a row, and one with an entry in `tree.children` also
 * gets a nested list from the same component, one level deeper. Node states are read from `tree`
 * here and passed as separate props, so the memoised row can skip rendering while they stay equal.
 */
import { classNames } from '../display/classNames';
import { TreeNodeRow } from './TreeNodeRow';
import type { NodeId, TreeModel } from './types';

interface TreeNodesProps<Node extends object> {
  tree: TreeModel<Node>;
  nodes: Node[];
  /** 1 for the roots */
  level: number;
}

/** Rows of the nodes, each followed by the list of its children. */
export function TreeNodes<Node extends object>({ tree, nodes, level }: TreeNodesProps<Node>) {
  return nodes.map((node) => {
    const id = (node as Record<string, unknown>)[tree.look.keyField] as NodeId;
    // An id of 0, an empty text or a missing id isn't looked up, so such a node is drawn as a
    // leaf.
    const below = id ? tree.children.get(id) : undefined;
    // Collapsing only adds a class to the list below; its rows stay rendered.
    const isCollapsed = tree.isCollapsed(id);
    return (
      <li key={id} role="none">
        <TreeNodeRow
          look={tree.look}
          acts={tree.acts}
          {...{ node, id, level }}
          isOpen={below && !isCollapsed}
          isTicked={tree.isTicked(id)}
          isPartial={tree.isPartial(id)}
          isHidden={tree.isFilteredOut(node)}
          isActive={node === tree.active}
        />
        {below && (
          // biome-ignore lint/a11y/useSemanticElements: the nodes below another are its group
          <ul
            role="group"
            data-testid={tree.look.testId}
            className={classNames(isCollapsed && 'Treeview--collapsed')}
          >
            <TreeNodes tree={tree} nodes={below} level={level + 1} />
          </ul>
        )}
      </li>
    );
  });
}
