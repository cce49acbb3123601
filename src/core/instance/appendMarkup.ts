/**
 * Adds the company's own HTML to the page and runs its scripts. Companies connect their own tools this way.
 */
export function appendMarkupToHead(markup: string) {
  try {
    document.head.append(document.createRange().createContextualFragment(markup));
  } catch (error) {
    console.error(error);
  }
}
