import { generatePath, Navigate, useParams } from 'react-router';
import { EnvironmentComing } from './EnvironmentComing';
import { HOME_PAGES } from './homePages';
import { lazyScreen as screen } from './lazyScreen';
import { Home, PUBLIC_ROUTES, type RouteRow, type RouteScreenProps } from './publicRoutes';
import { SECTIONS } from './sections';

const Competition = screen(() => import('~/learner/Competition'), 'Competition');
const CompetitionSelect = screen(() => import('~/learner/select/CompetitionSelect'), 'CompetitionSelect');
const TrialStart = screen(() => import('~/admin/trial/trialScreens'), 'TrialStart');
const SignedInRedirect = screen(() => import('./landing/SignedInRedirect'), 'SignedInRedirect');

/**
 * Fetches the section beside the screen around it, not after it, and then the player and the picker: people go on to a
 * module or another environment, maybe on a train.
 */
function Environment(props: RouteScreenProps) {
  SECTIONS[props.main ?? '']?.Screen.preload()
    .then(SECTIONS.activity?.Screen.preload)
    .then(CompetitionSelect.preload);
  return <Competition {...props} meanwhile={<EnvironmentComing />} />;
}

/**
 * Another environment is opened by way of here, so that its screen starts anew. The redirect is no part of the picker:
 * offline, that file may not be there.
 */
function EnvironmentRelay() {
  const ids = useParams();
  const address = `/competition/:competitionId${ids.trackId ? '/track/:trackId' : ''}`;
  return <Navigate to={generatePath<string>(address, ids)} replace />;
}

/** One screen for them all, so that it stays while the learner moves from section to section. */
const ENVIRONMENT_ROUTES: RouteRow[] = Object.entries(SECTIONS).flatMap(([main, { paths }]) =>
  paths.map((path) => ({ path: `/competition/:competitionId${path}`, main, Screen: Environment })),
);

const HOME_ROUTES: RouteRow[] = [
  { path: '/home', main: 'content', Screen: Home },
  ...Object.entries(HOME_PAGES).map(([main, { path, title }]) => ({
    path: `/home${path}`,
    main,
    title,
    Screen: Home,
  })),
];

/** Every address and its screen. A screen is loaded when it is first shown; a new one is a new row. */
export const ROUTES: RouteRow[] = [
  ...ENVIRONMENT_ROUTES,
  ...HOME_ROUTES,
  { path: '/menu', title: 'vyx.ui.selectcompetition', Screen: CompetitionSelect },
  { path: '/menu/:competitionId', Screen: EnvironmentRelay },
  { path: '/menu/:competitionId/:trackId', Screen: EnvironmentRelay },
  { path: '/signedin', Screen: SignedInRedirect },
  { path: '/start', Screen: TrialStart },
  ...PUBLIC_ROUTES,
];
