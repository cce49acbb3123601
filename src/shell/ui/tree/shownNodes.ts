import type { NodeId, TreeModel } from './types';

/** A node that can be seen. */
export interface ShownNode<Node> {
  node: Node;
  id: NodeId;
  /** 1 for a root, and for what takes the place of one that a search leaves out */
  level: number;
  /** whether what lies below it is shown, too; nothing may lie there */
  isOpen?: boolean;
  /** its place among those beside it, and their number */
  place: readonly [position: number, count: number];
}

type Shape<Node extends object> = Pick<
  TreeModel<Node>,
  'look' | 'children' | 'isCollapsed' | 'isFilteredOut'
>;

/** What can be seen of a tree, from top to bottom. */
export function shownNodes<Node extends object>(tree: Shape<Node>, roots: Node[]): ShownNode<Node>[] {
  const shown: ShownNode<Node>[] = [];
  const add = (nodes: Node[], level: number) => {
    nodes.forEach((node, index) => {
      const id = (node as Record<string, unknown>)[tree.look.keyField] as NodeId;
      const below = id ? tree.children.get(id) : undefined;
      const isOpen = below && !tree.isCollapsed(id);
      const isShown = !tree.isFilteredOut(node);
      if (isShown) shown.push({ node, id, level, isOpen, place: [index + 1, nodes.length] });
      if (isOpen) add(below, isShown ? level + 1 : level);
    });
  };
  add(roots, 1);
  return shown;
}
