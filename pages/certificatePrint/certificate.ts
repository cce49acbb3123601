import DOMPurify from 'dompurify';
import { readAddress, safeAddress } from '~/core/addresses/addresses';
import { deviceStorage } from '~/core/device/storage';
import { getTextParameter, getUrlParameter } from './urlParameter';

const element = <Kind extends HTMLElement>(id: string) => document.getElementById(id) as Kind;

/**
 * Address of a background picture, and the folder of its company. Only pictures from the file store are
 * allowed.
 */
function storedBackground(
  fileStore: string,
  parameter: 'bg' | 'verseUrl',
): { address: string; folder: string } | undefined {
  const address = readAddress(getUrlParameter(parameter))?.href;
  const start = readAddress(`${fileStore}/`)?.href;
  if (!start || !address?.startsWith(start)) return;
  const [folder, kind] = address.slice(start.length).split('/');
  return folder && kind === 'certificados' ? { address, folder } : undefined;
}

/** Adds the company's style sheet and icon. Resolves when the style sheet has loaded or failed. */
export async function addCustomCss(fileStore: string): Promise<void> {
  const icon = safeAddress(deviceStorage.getItem('favicon'));
  if (icon) {
    const link = document.createElement('link');
    document.head.append(Object.assign(link, { rel: 'shortcut icon', type: 'image/png', href: icon }));
  }
  const background = storedBackground(fileStore, 'bg');
  if (!background) return;
  // Prefer the company in the page's address, because its certificates may use another company's background
  // picture.
  const [customerId = background.folder] = /^[\w-]+/.exec(getUrlParameter('customerId')) ?? [];
  const href = `${fileStore}/${customerId}/custom/custom-vyx.css?r=${Date.now()}`;
  await new Promise((resolve) => {
    const link = document.createElement('link');
    document.head.append(Object.assign(link, { rel: 'stylesheet', href, onload: resolve, onerror: resolve }));
  });
}

/**
 * Cleans HTML from the page's address, which anybody may have written. Removes scripts, form fields and the
 * addresses of links.
 */
function clean(markup: string): DocumentFragment {
  const template = document.createElement('template');
  template.innerHTML = DOMPurify.sanitize(markup, {
    USE_PROFILES: { html: true },
    FORBID_TAGS: ['form', 'input', 'textarea', 'select', 'button'],
    FORBID_ATTR: ['href'],
    FORCE_BODY: true,
  });
  return template.content;
}

const isElement = (fragment: DocumentFragment) => fragment.firstChild instanceof Element;

function showText(fragment: DocumentFragment) {
  const receiver = element('textReceiver');
  if (isElement(fragment)) {
    receiver.id = 'lblText';
    receiver.append(fragment);
    return;
  }
  const paragraph = document.createElement('p');
  paragraph.id = 'lblText';
  paragraph.append(fragment);
  receiver.append(paragraph);
}

function showBack(fileStore: string, certificateId: string) {
  const [address, text] = [getUrlParameter('verseUrl'), getTextParameter('verseText')];
  const panel = element('pnlCertificateBack');
  if (!address && !text) {
    panel.remove();
    return;
  }
  panel.classList.add('CertificatePrintViewBack', `CertificatePrintViewBack-${certificateId}`);
  const picture = element<HTMLImageElement>('imgVerseBackground');
  const background = storedBackground(fileStore, 'verseUrl');
  if (background) picture.src = background.address;
  else picture.remove();
  element('lblVerseText').append(clean(text));
  panel.hidden = false;
}

/** Shows the certificate that the page's address describes. */
export function onLoad(fileStore: string) {
  const background = storedBackground(fileStore, 'bg');
  const text = getTextParameter('text');
  if (!background || !text) {
    element('lblErrorMessage').hidden = false;
    return;
  }
  // The id becomes part of a class name, which can't contain spaces.
  const certificateId = getUrlParameter('certificateId').replace(/\s/g, '');
  const panel = element('pnlCertificate');
  element<HTMLImageElement>('imgBackground').src = background.address;
  element('lblTitle').textContent = getTextParameter('title');
  panel.classList.add(`CertificatePrintView-${certificateId}`);
  showText(clean(text));
  panel.hidden = false;
  showBack(fileStore, certificateId);
}
