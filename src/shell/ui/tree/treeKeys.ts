import type { KeyboardEvent } from 'react';
import type { ShownNode } from './shownNodes';
import type { NodeId } from './types';

const NODE = '[role="treeitem"]';

/** Id of the node that contains the element. */
export const nodeIdOf = (element: Element) => element.closest<HTMLElement>(NODE)?.dataset.node;

interface KeyActs {
  toggle: (id: string) => void;
  focus: (id: NodeId) => void;
}

/** Moves through a tree with the arrow keys, Home and End. Left and right also close and open nodes. */
export function handleTreeKey(
  event: KeyboardEvent<HTMLElement>,
  shown: ShownNode<unknown>[],
  { toggle, focus }: KeyActs,
) {
  const element = (event.target as Element).closest<HTMLElement>(NODE);
  const place = shown.findIndex(({ id }) => String(id) === element?.dataset.node);
  const node = shown[place];
  if (!element || !node || event.altKey || event.ctrlKey || event.metaKey) return;

  const next = shown[place + 1];
  const flip = () => toggle(String(node.id));
  const go = (target: ShownNode<unknown> | undefined) => () => target && focus(target.id);
  const keys: Record<string, () => void> = {
    ArrowDown: go(next),
    ArrowUp: go(shown[place - 1]),
    Home: go(shown[0]),
    End: go(shown.at(-1)),
    ArrowRight: node.isOpen === false ? flip : go(next && next.level > node.level ? next : undefined),
    ArrowLeft: node.isOpen ? flip : go(shown.slice(0, place).findLast(({ level }) => level < node.level)),
  };
  // Space and Enter click the node's checkbox or row.
  if (event.target === element) {
    keys[' '] = () => element.querySelector<HTMLElement>('input')?.click();
    keys.Enter = () => element.querySelector<HTMLElement>('.Treeview_li_cascade')?.click();
  }
  const act = keys[event.key];
  if (!act) return;
  event.preventDefault();
  act();
}
