/*
 * Shows the progress of the sign-in inside the frame that may later hold the application. The
 * frame is created and attached when this module loads. After that, each exported function passes
 * its texts, and a button if there is a next step, to showStatus, which rewrites the waiting page
 * in place. This works only while the frame's document can be reached from here, so showStatus
 * does nothing once a page of another site is in the frame.
 */
import type { LanguageId } from '~/core/translation/languages';
import { loginLanguage } from '~/core/translation/loginText';
import { PACKAGE_WINDOW } from '~/core/windows/packageWindow';
import { inOwnLanguage } from '../ownLanguage';

/**
 * A new language makes the compiler point out each text that lacks it.
 */
type Texts = Record<LanguageId, string>;

interface Status {
  text: Texts;
  isBusy?: boolean;
  /** Button for the next step, with an optional text before it. */
  way?: { before?: Texts; press: Texts; onPress: () => void };
}

/**
 * Frame that shows a status page, then the application. Its name is new each time, because browsers would
 * otherwise show what the previous learner saw in it.
 */
export const courseFrame = document.createElement('iframe');
courseFrame.src = 'waiting.html';
courseFrame.title = 'Orvane';
courseFrame.name = PACKAGE_WINDOW + Date.now();
// A page of another site can use these features in a frame only if they are granted here.
courseFrame.allow = 'autoplay; camera; fullscreen; microphone';
// A frame has no document until it is attached, so showStatus depends on this line.
document.body.prepend(courseFrame);

function showStatus({ text, isBusy = false, way }: Status) {
  const page = courseFrame.contentDocument;
  // The first two `p` or `div` elements of the waiting page are taken as the status text and the
  // place for the button, so their order there matters.
  const [status, next] = page?.querySelectorAll('p, div') ?? [];
  if (!page || !status || !next) return;
  page.documentElement.lang = loginLanguage();
  page.querySelector<HTMLElement>('.spinner')!.hidden = !isBusy;
  status.textContent = inOwnLanguage(text);
  // Removes the button of the previous status, so that waiting shows none.
  next.replaceChildren();
  if (!way) return;
  const button = page.createElement('button');
  button.type = 'button';
  button.textContent = inOwnLanguage(way.press);
  button.addEventListener('click', way.onPress);
  if (way.before) {
    button.className = 'inSentence';
    // The text runs on into the button: "If the course does not open by itself, click here."
    next.append(inOwnLanguage(way.before));
  }
  next.append(button);
}

/**
 * Offers no button, which keeps the learner from starting a second sign-in during the first.
 */
export const showWaiting = () =>
  showStatus({
    isBusy: true,
    text: {
      'pt-BR': 'Autenticando, aguarde...',
      'en-US': 'Signing you in, please wait...',
      'es-ES': 'Autenticando, espere...',
    },
  });

/**
 * If the application has its own window, this text stays visible, and its button can focus that
 * window or open it again.
 */
export const showSuccess = (openCourse: () => void) =>
  showStatus({
    text: {
      'pt-BR': 'Autenticado com sucesso! Mantenha essa janela aberta durante o uso do curso.',
      'en-US': 'You are signed in! Keep this window open while you use the course.',
      'es-ES': '¡Autenticado con éxito! Mantenga esta ventana abierta mientras usa el curso.',
    },
    way: {
      before: {
        'pt-BR': 'Caso o curso não abra automaticamente, ',
        'en-US': 'If the course does not open by itself, ',
        'es-ES': 'Si el curso no se abre automáticamente, ',
      },
      press: { 'pt-BR': 'clique aqui.', 'en-US': 'click here.', 'es-ES': 'haga clic aquí.' },
      onPress: openCourse,
    },
  });

/** @param tryAgain missing if another try can't help */
export const showError = (tryAgain?: () => void) =>
  showStatus({
    text: tryAgain
      ? {
          'pt-BR': 'Ocorreu um erro durante a autenticação. Verifique sua internet.',
          'en-US': 'Something went wrong while signing you in. Check your internet.',
          'es-ES': 'Ocurrió un error durante la autenticación. Compruebe su internet.',
        }
      : {
          'pt-BR':
            'Ocorreu um erro durante a autenticação. Fale com quem cuida dos treinamentos na sua empresa.',
          'en-US':
            'Something went wrong while signing you in. Talk to whoever runs the training at your company.',
          'es-ES':
            'Ocurrió un error durante la autenticación. Hable con quien lleva las capacitaciones en su empresa.',
        },
    way: tryAgain && {
      press: { 'pt-BR': 'Tentar de novo', 'en-US': 'Try again', 'es-ES': 'Intentar de nuevo' },
      onPress: tryAgain,
    },
  });
