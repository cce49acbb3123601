/*
 * Opens a course in this page's frame once the platform permits it, and links the frame to the
 * application's window. On the web, `init` first takes the token and the opener's address, then
 * loads the configuration, asks for permission, and only then reads the course's address. A copy
 * on a device skips these steps and frames its local player at once. A failed permission request
 * is offered again, while other errors end in `tellFailure`.
 */
import { originOf, readAddress } from '~/core/addresses/addresses';
import { appConfig, loadAppConfig } from '~/core/config';
import type { BridgePeer } from '~/core/windows/messenger';
import { inOwnLanguage } from '../ownLanguage';
import { applicationWindow, requestToken } from './applicationWindow';
import { getCustomerId, isAuthorized, validateHash } from './courseAccess';
import { courseAddressIn } from './courseAddress';
import { connect } from './courseRelay';
import { deviceAddress, isDeviceCopy } from './deviceCopy';
import { fillFrame } from './fillFrame';
import { pageParameters } from './pageParameters';
import { type Opening, rememberOpened, takeOpening } from './pageToken';
import { offerRetry, showError, tellFailure } from './showError';

const REFUSED = {
  'pt-BR':
    'Problema ao carregar o curso. Por favor, tente novamente mais tarde ou reabra o curso pelo site da Orvane.',
  'en-US': 'The course could not be loaded. Please try again later, or open it again from the Orvane site.',
  'es-ES': 'Problema al cargar el curso. Inténtelo más tarde o vuelva a abrirlo desde el sitio de Orvane.',
};

const UNANSWERED = {
  'pt-BR': 'O serviço não respondeu, e por isso o curso ainda não abriu. Verifique a sua conexão.',
  'en-US': 'The service did not answer, so the course has not opened yet. Please check your connection.',
  'es-ES': 'El servicio no respondió, por lo que el curso aún no se abrió. Compruebe su conexión.',
};

async function mayOpen({ token, isAllowed }: Opening, application?: BridgePeer): Promise<boolean> {
  // `isAllowed` means that the platform allowed this course before the page was reloaded. Check again if the
  // application was closed, because the course can't find its learner without it.
  if (isAllowed && application) return true;
  const { href, search } = window.location;
  const customerId = getCustomerId(href);
  // This runs again at each retry, so a hash that expires while the learner waits leads to a
  // refusal without a request.
  if (!customerId || !validateHash(pageParameters(search).hash)) return false;
  const isOwnApplication = application?.origin === window.location.origin;
  // After a reload the token is empty. Only an application on this page's own origin is asked for
  // a new one; otherwise the request carries an empty token.
  return isAuthorized(customerId, token || (isOwnApplication ? await requestToken(application) : ''));
}

/** Asks again until the platform answers, because the course must stay closed without permission. */
async function askLeave(opening: Opening, application?: BridgePeer): Promise<boolean> {
  try {
    return await mayOpen(opening, application);
  } catch (error) {
    console.error(error);
    await offerRetry(inOwnLanguage(UNANSWERED));
    return askLeave(opening, application);
  }
}

function showCourse(address: URL, application: BridgePeer | undefined, fileStore?: string) {
  const frame = document.querySelector<HTMLIFrameElement>('#course');
  if (!frame?.contentWindow) throw new Error('The page has no frame.');
  const course = { window: frame.contentWindow, origin: originOf(address) };
  // Connect before the frame gets its address, so that the course's first request finds a
  // listener.
  if (application) connect(application, course, fileStore);
  // Makes the browser ask for confirmation before the learner leaves a running course.
  window.addEventListener('beforeunload', (event) => event.preventDefault());
  frame.hidden = false;
  fillFrame(frame, address.href);
}

/** Shows a course stored on the device, and tells its player where the package is. */
function showDeviceCourse() {
  const { courseUrl, manifestPath = '' } = pageParameters(window.location.search);
  const address = deviceAddress(courseUrl);
  // Replaces the whole query of the player's address. `deviceAddress` throws if the package lies
  // on another origin.
  address.search = `manifestPath=${deviceAddress(manifestPath).href}`;
  showCourse(address, { window: window.parent, origin: originOf(new URL(window.location.href)) });
}

async function init() {
  if (isDeviceCopy()) return showDeviceCourse();
  const opening = takeOpening();
  // The page is already reloading without its token, so nothing may start here.
  if (!opening) return;
  // The permission request and the check of the course's address both read this configuration.
  await loadAppConfig('../../config.json');
  const application = applicationWindow(opening.openedBy);
  if (!(await askLeave(opening, application))) {
    showError(inOwnLanguage(REFUSED));
    return;
  }
  // Only after permission, because a reload with the same query then skips the hash and the
  // platform.
  if (application) rememberOpened(application.origin);
  const address = courseAddressIn(pageParameters(window.location.search).courseUrl);
  showCourse(address, application, readAddress(appConfig().s3.BASE_BUCKET_URL)?.origin);
}

init().catch(tellFailure);
