const EMBEDDED = 'img[src^="data:" i]';

/** Whether a text holds a picture as data instead of an address; the word "base64" alone is a text like any other. */
export function hasEmbeddedPictures(markup: string): boolean {
  const template = document.createElement('template');
  template.innerHTML = markup;
  return template.content.querySelector(EMBEDDED) !== null;
}

/** Takes such pictures out and leaves everything else. Says whether there were any. */
export function removeEmbeddedPictures(content: ParentNode): boolean {
  const pictures = content.querySelectorAll(EMBEDDED);
  for (const picture of pictures) picture.remove();
  return pictures.length > 0;
}
