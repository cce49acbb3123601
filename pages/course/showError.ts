/** Says on the page itself what went wrong; the text may come from elsewhere. */
export function showError(text: string) {
  const panel = document.querySelector<HTMLElement>('.error');
  if (!panel) return;
  panel.textContent = text;
  panel.hidden = false;
}

export const messageOf = (error: unknown) =>
  error instanceof Error && error.message ? error.message : 'desconhecido';
