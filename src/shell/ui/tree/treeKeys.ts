import type { KeyboardEvent } from 'react';

const NODE = '[role="treeitem"]';

/** The nodes that can be seen, from top to bottom. */
const visibleNodes = (tree: Element) =>
  Array.from(tree.querySelectorAll<HTMLElement>(NODE)).filter(
    (node) => !node.closest('.Treeview--collapsed, .Treeview__li--hidden'),
  );

/** The id of the node that an element belongs to. */
export const nodeIdOf = (element: Element) => element.closest<HTMLElement>(NODE)?.dataset.node;

/** Moves through a tree by the arrow keys, Home and End; left and right also close and open its nodes. */
export function handleTreeKey(event: KeyboardEvent<HTMLElement>, toggle: (id: string) => void) {
  const node = (event.target as Element).closest<HTMLElement>(NODE);
  if (!node || event.altKey || event.ctrlKey || event.metaKey) return;
  const nodes = visibleNodes(event.currentTarget);
  const place = nodes.indexOf(node);
  const expanded = node.getAttribute('aria-expanded');

  const flip = () => toggle(node.dataset.node ?? '');
  const go = (target: HTMLElement | null | undefined) => () => target?.focus();
  const keys: Record<string, () => void> = {
    ArrowDown: go(nodes[place + 1]),
    ArrowUp: go(nodes[place - 1]),
    Home: go(nodes[0]),
    End: go(nodes.at(-1)),
    ArrowRight: expanded === 'false' ? flip : go(node.nextElementSibling?.querySelector<HTMLElement>(NODE)),
    ArrowLeft:
      expanded === 'true'
        ? flip
        : go(node.closest('[role="group"]')?.previousElementSibling as HTMLElement | null),
  };
  // The node's own checkbox and row do the work of their click.
  if (event.target === node) {
    keys[' '] = () => node.querySelector<HTMLElement>('input')?.click();
    keys.Enter = () => node.querySelector<HTMLElement>('.Treeview_li_cascade')?.click();
  }
  const act = keys[event.key];
  if (!act) return;
  event.preventDefault();
  act();
}
