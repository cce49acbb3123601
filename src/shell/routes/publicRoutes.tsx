import type { ComponentType } from 'react';
import { matchPath, matchRoutes } from 'react-router';
import { type Meanwhile, lazyScreen as screen } from '../loading/lazyScreen';

/**
 * Key of an environment's section in `SECTIONS`, or of a page in `HOME_PAGES`; "content" for the home itself.
 */
type MainSection = string;

export interface RouteScreenProps extends Meanwhile {
  /** the section to show, for screens with several sections */
  main?: MainSection;
}

export interface RouteRow {
  path: string;
  /** open to visitors without a session */
  isPublic?: boolean;
  main?: MainSection;
  /** label key of the title, which is shown while the screen loads */
  title?: string;
  Screen: ComponentType<RouteScreenProps>;
}

const AutoRegister = screen(() => import('~/signin/register/AutoRegister'), 'AutoRegister');
const CertificateView = screen(() => import('~/learner/certificates/CertificateView'), 'CertificateView');
const LoginForm = screen(() => import('~/signin/LoginForm'), 'LoginForm');
const LoginPage = screen(() => import('~/signin/LoginPage'), 'LoginPage');
const meetingReturn = () => import('~/signin/meetings/MeetingReturn');
const ZoomOAuthCallback = screen(meetingReturn, 'ZoomOAuthCallback');
const ZoomOAuthMiddleware = screen(meetingReturn, 'ZoomOAuthMiddleware');
const TeamsOAuthMiddleware = screen(meetingReturn, 'TeamsOAuthMiddleware');
const NewLoginRedirect = screen(() => import('~/signin/NewLoginRedirect'), 'NewLoginRedirect');

/** Routes for visitors. Only these are part of the sign-in page's files. */
export const PUBLIC_ROUTES: RouteRow[] = [
  { path: '/loginform', isPublic: true, Screen: LoginForm },
  { path: '/newlogin', isPublic: true, Screen: NewLoginRedirect },
  { path: '/login', isPublic: true, Screen: LoginPage },
  { path: '/autoRegister/:customerId', isPublic: true, Screen: AutoRegister },
  { path: '/autoRegister/:customerId/:token', isPublic: true, Screen: AutoRegister },
  { path: '/certificates/:guid', isPublic: true, Screen: CertificateView },
  { path: '/externalOAuths/zoom/:customerId/:zoomUserId', isPublic: true, Screen: ZoomOAuthCallback },
  { path: '/externalOAuths/zoomMiddleware', isPublic: true, Screen: ZoomOAuthMiddleware },
  { path: '/externalOAuths/teamsMiddleware', isPublic: true, Screen: TeamsOAuthMiddleware },
];

export const isPublicPage = (pathname: string) => matchRoutes(PUBLIC_ROUTES, pathname) !== null;

/** The home is exported, so that its files can be loaded during the sign-in. */
export const Home = screen(() => import('~/learner/home/Home'), 'Home');

/** Routes for signed-in people, in a file of their own. */
export const SignedInRoutes = screen(() => import('./SignedInRoutes'), 'SignedInRoutes');

/** Loads the sign-in form, or for all other addresses the page that restores the session. */
export async function preloadFirstScreen() {
  if (matchPath('/loginform', window.location.hash.slice(1).split('?')[0] ?? '')) {
    await LoginForm.preload();
    SignedInRoutes.preload();
    return;
  }
  await Promise.all([LoginPage.preload(), SignedInRoutes.preload()]);
}
