/*
 * Frames the home and the learner's own pages with the same header, skip link and main area. The
 * route's `main` picks a page from `HOME_PAGES`; without a match, the home itself is shown. Pages
 * get a placeholder with their title to show meanwhile, and the search is left out on forms.
 */
import { Suspense, useState } from 'react';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { HOME_PAGES } from '~/shell/routes/homePages';
import type { RouteScreenProps } from '~/shell/routes/publicRoutes';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Headers } from '../header/Headers';
import { Main } from '../layout/Main';
import { SectionComing } from '../layout/SectionComing';
import { SkipLink } from '../layout/SkipLink';
import './Home.css';
import { HomeContent } from './HomeContent';
import { HomeSub } from './HomeSub';

/** The learner's own pages, outside every environment. */
export function Home({ main = '' }: RouteScreenProps) {
  const page = HOME_PAGES[main];
  // Kept here because both the class of the frame and `HomeContent` depend on it. It is plain
  // component state, so a trial ends when this component unmounts.
  const [isTrying, setIsTrying] = useState(false);
  const isChosen = useAppSelector((state) => selectInstanceSettingEnabled(state, 'enable_my_profile_v2'));
  return (
    <div className={classNames('Home', (isChosen || isTrying) && 'Home__NewProfileV2')}>
      <SkipLink />
      <Headers isHome hasSearch={!page?.isForm} />
      <Main>
        <Suspense fallback={<Spinner />}>
          {page ? (
            <HomeSub disableBack={page.hasNoWayBack}>
              <page.Screen meanwhile={<SectionComing title={page.title} />} />
            </HomeSub>
          ) : (
            <HomeContent isTrying={isTrying} onTry={() => setIsTrying(true)} />
          )}
        </Suspense>
      </Main>
    </div>
  );
}
