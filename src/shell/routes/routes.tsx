import { generatePath, Navigate, useParams } from 'react-router';
import { EnvironmentComing } from '../loading/EnvironmentComing';
import { lazyScreen as screen } from '../loading/lazyScreen';
import { HOME_PAGES } from './homePages';
import { Home, PUBLIC_ROUTES, type RouteRow, type RouteScreenProps } from './publicRoutes';
import { SECTIONS } from './sections';

const Competition = screen(() => import('~/learner/Competition'), 'Competition');
const CompetitionSelect = screen(
  () => import('~/learner/environmentChoice/CompetitionSelect'),
  'CompetitionSelect',
);
const TrialStart = screen(() => import('~/admin/trial/trialScreens'), 'TrialStart');
const SignedInRedirect = screen(() => import('../landing/SignedInRedirect'), 'SignedInRedirect');

/**
 * Loads the open section together with the screen around it. The files for modules and for choosing an
 * environment follow, in case the network is lost later.
 */
function Environment(props: RouteScreenProps) {
  SECTIONS[props.main ?? '']?.Screen.preload()
    .then(SECTIONS.activity?.Screen.preload)
    .then(CompetitionSelect.preload);
  return <Competition {...props} meanwhile={<EnvironmentComing />} />;
}

/**
 * Links from one environment to another lead here first, so that the environment's screen starts anew. The
 * component is in the file of the routes, so it also works offline.
 */
function EnvironmentRelay() {
  const ids = useParams();
  const address = `/competition/:competitionId${ids.trackId ? '/track/:trackId' : ''}`;
  return <Navigate to={generatePath<string>(address, ids)} replace />;
}

/** All sections share one screen, so that the menu and the header stay when people open another section. */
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

export const ROUTES: RouteRow[] = [
  ...ENVIRONMENT_ROUTES,
  ...HOME_ROUTES,
  { path: '/menu', title: 'vyx.ui.selectcompetition', Screen: CompetitionSelect },
  { path: '/menu/:competitionId', Screen: EnvironmentRelay },
  // Leads to the environment, which asks for the acceptance of its terms itself.
  { path: '/competition/:competitionId/acceptanceTerm', Screen: EnvironmentRelay },
  { path: '/menu/:competitionId/:trackId', Screen: EnvironmentRelay },
  { path: '/signedin', Screen: SignedInRedirect },
  { path: '/start', Screen: TrialStart },
  ...PUBLIC_ROUTES,
];
