import type { NodeId, TreeModel } from './types';

export interface ShownNode<Node> {
  node: Node;
  id: NodeId;
  /** 1 for a root; children of a hidden node take its level */
  level: number;
  /** whether the children are shown; undefined for a node without children */
  isOpen?: boolean;
  /** position among the siblings, and their number */
  place: readonly [position: number, count: number];
}

type Shape<Node extends object> = Pick<
  TreeModel<Node>,
  'look' | 'children' | 'isCollapsed' | 'isFilteredOut'
>;

/** Visible nodes of a tree, from top to bottom. */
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
