import { Suspense } from 'react';
import { HOME_PAGES } from '~/shell/homePages';
import type { RouteScreenProps } from '~/shell/publicRoutes';
import { Spinner } from '~/shell/ui/Spinner';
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
  return (
    <div className="Home">
      <SkipLink />
      <Headers isHome hasSearch={!page?.isForm} />
      <Main>
        <Suspense fallback={<Spinner />}>
          {page ? (
            <HomeSub disableBack={page.hasNoWayBack}>
              <page.Screen meanwhile={<SectionComing title={page.title} />} />
            </HomeSub>
          ) : (
            <HomeContent />
          )}
        </Suspense>
      </Main>
    </div>
  );
}
