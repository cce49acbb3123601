/*
 * Puts messages for the learner into the page's single `.error` element, so a new text replaces
 * the one before it. `showError` fills and reveals that element. `showNotice` builds on it by
 * adding a button and a promise that settles on the click, and `offerRetry` and `tellFailure`
 * choose the words in the device's language.
 */
import { inOwnLanguage } from '../ownLanguage';

const FAILED = {
  'pt-BR':
    'Não foi possível abrir o curso. Feche esta janela e abra o curso de novo. Se não der certo, fale com quem cuida dos treinamentos na sua empresa.',
  'en-US':
    'The course could not be opened. Close this window and open the course again. If that does not help, talk to whoever runs the training at your company.',
  'es-ES':
    'No se pudo abrir el curso. Cierre esta ventana y vuelva a abrir el curso. Si no funciona, hable con quien lleva las capacitaciones en su empresa.',
};

const TRY_AGAIN = { 'pt-BR': 'Tentar de novo', 'en-US': 'Try again', 'es-ES': 'Intentar de nuevo' };

/** Shows a text over the page and returns its element. */
export function showError(text: string) {
  const panel = document.querySelector<HTMLElement>('.error');
  if (!panel) return;
  // Setting `textContent` also drops the button of an earlier notice, so `showNotice` must append
  // its own button after this call.
  panel.textContent = text;
  panel.hidden = false;
  return panel;
}

/** Shows a text with a button that closes it. Resolves when the learner has pressed the button. */
export function showNotice(text: string, label = 'OK'): Promise<void> {
  const panel = showError(text);
  const button = document.createElement('button');
  button.textContent = label;
  panel?.append(button);
  return new Promise((resolve) => {
    button.addEventListener('click', () => {
      if (panel) panel.hidden = true;
      resolve();
    });
  });
}

export const offerRetry = (text: string) => showNotice(text, inOwnLanguage(TRY_AGAIN));

export function tellFailure(error: unknown) {
  console.error(error);
  showError(inOwnLanguage(FAILED));
}
