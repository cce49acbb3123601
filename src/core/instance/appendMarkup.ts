/**
 * Puts a company's own script into the page: a fragment of markup whose script elements run. Companies write it
 * in their settings to connect their own tools.
 */
export function appendMarkupToHead(markup: string) {
  try {
    document.head.append(document.createRange().createContextualFragment(markup));
  } catch (error) {
    console.error(error);
  }
}
