import { GlobalWorkerOptions, getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import workerAddress from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?url';
import { EventBus, LinkTarget, PDFLinkService, PDFViewer } from 'pdfjs-dist/legacy/web/pdf_viewer.mjs';
import 'pdfjs-dist/legacy/web/pdf_viewer.css';
import { isOfShell, readAddress } from '~/core/addresses/addresses';
import { loginLanguage } from '~/core/translation/loginText';
import { hasStyles } from '~/shell/loading/hasStyles';
import { inOwnLanguage } from '../ownLanguage';
import './viewer.css';

const TEXTS = {
  loading: { 'pt-BR': 'Abrindo o documento...', 'en-US': 'Opening...', 'es-ES': 'Abriendo el documento...' },
  failed: {
    'pt-BR': 'Não foi possível abrir este documento.',
    'en-US': 'This document could not be opened.',
    'es-ES': 'No se pudo abrir este documento.',
  },
  smaller: { 'pt-BR': 'Diminuir', 'en-US': 'Zoom out', 'es-ES': 'Alejar' },
  larger: { 'pt-BR': 'Aumentar', 'en-US': 'Zoom in', 'es-ES': 'Acercar' },
};

const element = <Kind extends HTMLElement>(id: string) => document.getElementById(id) as Kind;
const say = (text: string) => {
  element('message').textContent = text;
};

/** Address of the document. Refuses documents that lie neither on the device nor on the page's own site. */
function fileAddress(): string {
  const file = readAddress(window.location.search.replace(/^\?file=/, ''));
  if (!file || !(isOfShell(file) || file.origin === window.location.origin))
    throw new Error('This document does not lie on the device.');
  return file.href;
}

document.documentElement.lang = loginLanguage();

/** Draws the buttons, and the place for the document's pages. */
function createViewer() {
  const eventBus = new EventBus();
  const linkService = new PDFLinkService({ eventBus, externalLinkTarget: LinkTarget.BLANK });
  const viewer = new PDFViewer({
    container: element<HTMLDivElement>('document'),
    eventBus,
    linkService,
    removePageBorders: true,
  });
  linkService.setViewer(viewer);

  function showPlace() {
    element('place').textContent = `${viewer.currentPageNumber} / ${viewer.pagesCount}`;
  }

  eventBus.on('pagechanging', showPlace);
  eventBus.on('pagesinit', () => {
    // Fits the page to the window's width, up to a comfortable size.
    viewer.currentScaleValue = 'auto';
    showPlace();
    element('tools').hidden = false;
    say('');
  });

  for (const [id, step] of [
    ['smaller', -1],
    ['larger', 1],
  ] as const) {
    const button = element(id);
    button.ariaLabel = inOwnLanguage(TEXTS[id]);
    button.addEventListener('click', () => viewer.updateScale({ steps: step }));
  }
  return { viewer, linkService };
}

const isStyled = () => getComputedStyle(element('document')).position === 'absolute';

async function start() {
  // `PDFViewer` throws an error without a style sheet, and the page would stay empty.
  if (!(await hasStyles(isStyled))) return window.tellMissing?.();
  const { viewer, linkService } = createViewer();
  say(inOwnLanguage(TEXTS.loading));
  GlobalWorkerOptions.workerSrc = workerAddress;
  const opening = getDocument({
    url: fileAddress(),
    // Image decoders for scanned documents.
    wasmUrl: import.meta.env.DEV
      ? '/node_modules/pdfjs-dist/wasm/'
      : new URL('decoders/', document.baseURI).href,
  });
  // Frees the memory, because the mobile app opens the next document in the same process. Pages in the
  // browser's back-forward cache stay open.
  window.addEventListener('pagehide', ({ persisted }) => {
    if (!persisted) opening.destroy();
  });
  const file = await opening.promise;
  viewer.setDocument(file);
  linkService.setDocument(file);
}

start().catch((error: unknown) => {
  console.error(error);
  say(inOwnLanguage(TEXTS.failed));
});
