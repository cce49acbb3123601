import type { ComponentType } from 'react';
import { matchPath } from 'react-router';
import { HOME_PAGES } from './homePages';
import { lazyScreen as screen } from './lazyScreen';
import { SECTIONS } from './sections';

/** Sections of the environment and home screens, one for each of their addresses. */
export type MainSection = string;

export interface RouteScreenProps {
  /** the section that the address stands for, on screens that have several */
  main?: MainSection;
}

interface RouteRow {
  path: string;
  /** open to visitors without a session */
  isPublic?: boolean;
  main?: MainSection;
  Screen: ComponentType<RouteScreenProps>;
}

const AutoRegister = screen(() => import('~/signin/register/AutoRegister'), 'AutoRegister');
const CertificateView = screen(() => import('~/learner/certificates/CertificateView'), 'CertificateView');
const Competition = screen(() => import('~/learner/Competition'), 'Competition');
const CompetitionSelect = screen(() => import('~/learner/select/CompetitionSelect'), 'CompetitionSelect');
const Home = screen(() => import('~/learner/home/Home'), 'Home');
const SignedInRedirect = screen(() => import('./landing/SignedInRedirect'), 'SignedInRedirect');
const LoginForm = screen(() => import('~/signin/LoginForm'), 'LoginForm');
const LoginPage = screen(() => import('~/signin/LoginPage'), 'LoginPage');
const NewLoginRedirect = screen(() => import('~/signin/NewLoginRedirect'), 'NewLoginRedirect');

/**
 * Fetches the section beside the screen around it, not after it, and then the player: people go on to a module, maybe
 * on a train.
 */
function Environment({ main = '' }: RouteScreenProps) {
  SECTIONS[main]?.Screen.preload().then(SECTIONS.activity?.Screen.preload);
  return <Competition main={main} />;
}

/** One screen for them all, so that it stays while the learner moves from section to section. */
const ENVIRONMENT_ROUTES: RouteRow[] = Object.entries(SECTIONS).flatMap(([main, { paths }]) =>
  paths.map((path) => ({ path: `/competition/:competitionId${path}`, main, Screen: Environment })),
);

const HOME_ROUTES: RouteRow[] = [
  { path: '/home', main: 'content', Screen: Home },
  ...Object.entries(HOME_PAGES).map(([main, { path }]) => ({ path: `/home${path}`, main, Screen: Home })),
];

/** Every address and its screen. A screen is loaded when it is first shown; a new one is a new row. */
export const ROUTES: RouteRow[] = [
  ...ENVIRONMENT_ROUTES,
  ...HOME_ROUTES,
  { path: '/menu', Screen: CompetitionSelect },
  { path: '/menu/:competitionId', Screen: CompetitionSelect },
  { path: '/menu/:competitionId/:trackId', Screen: CompetitionSelect },
  { path: '/signedin', Screen: SignedInRedirect },
  { path: '/loginform', isPublic: true, Screen: LoginForm },
  { path: '/newlogin', isPublic: true, Screen: NewLoginRedirect },
  { path: '/login', isPublic: true, Screen: LoginPage },
  { path: '/autoRegister/:customerId', isPublic: true, Screen: AutoRegister },
  { path: '/autoRegister/:customerId/:token', isPublic: true, Screen: AutoRegister },
  { path: '/certificates/:guid', isPublic: true, Screen: CertificateView },
];

/** Fetches what the page begins with: the sign-in form, or for every other address the page that finds the session. */
export const preloadFirstScreen = () =>
  (matchPath('/loginform', window.location.hash.slice(1).split('?')[0] ?? '')
    ? LoginForm
    : LoginPage
  ).preload();
