import type { ComponentType } from 'react';
import { matchPath } from 'react-router';
import { type Meanwhile, lazyScreen as screen } from './lazyScreen';

/** Sections of the environment and home screens, one for each of their addresses. */
export type MainSection = string;

export interface RouteScreenProps extends Meanwhile {
  /** the section that the address stands for, on screens that have several */
  main?: MainSection;
}

export interface RouteRow {
  path: string;
  /** open to visitors without a session */
  isPublic?: boolean;
  main?: MainSection;
  /** key of its title, which shows before the screen is there */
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

/** The addresses that visitors may open. These alone are a part of the sign-in page. */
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

/** Where most people begin: its files are fetched while the service looks at who signs in. */
export const Home = screen(() => import('~/learner/home/Home'), 'Home');

/** The routes of signed-in people, with the tables of all their screens. */
export const SignedInRoutes = screen(() => import('./SignedInRoutes'), 'SignedInRoutes');

/** Fetches what the page begins with: the sign-in form, or for every other address the page that finds the session. */
export async function preloadFirstScreen() {
  if (matchPath('/loginform', window.location.hash.slice(1).split('?')[0] ?? '')) {
    await LoginForm.preload();
    SignedInRoutes.preload();
    return;
  }
  await Promise.all([LoginPage.preload(), SignedInRoutes.preload()]);
}
