const EMBEDDED = 'img[src^="data:" i]';

/**
 * Whether the markup contains a picture as a data URL. Only searching for "base64" would also find ordinary
 * text.
 */
export function hasEmbeddedPictures(markup: string): boolean {
  const template = document.createElement('template');
  template.innerHTML = markup;
  return template.content.querySelector(EMBEDDED) !== null;
}

/** Removes pictures with data URLs. Returns whether there were any. */
export function removeEmbeddedPictures(content: ParentNode): boolean {
  const pictures = content.querySelectorAll(EMBEDDED);
  for (const picture of pictures) picture.remove();
  return pictures.length > 0;
}
