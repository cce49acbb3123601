import { Suspense } from 'react';
import { HOME_PAGES } from '~/shell/homePages';
import type { RouteScreenProps } from '~/shell/routes';
import { Spinner } from '~/shell/ui/Spinner';
import { Headers } from '../header/Headers';
import { Main } from '../layout/Main';
import { SkipLink } from '../layout/SkipLink';
import './Home.css';
import { HomeSub } from './HomeSub';

/** The learner's own pages, outside every environment. */
export function Home({ main = '' }: RouteScreenProps) {
  const page = HOME_PAGES[main];
  if (!page) return null;
  const { Screen, isForm, hasNoWayBack } = page;
  return (
    <section className="Home">
      <SkipLink />
      <Headers isHome hasSearch={!isForm} />
      <Main>
        <HomeSub disableBack={hasNoWayBack}>
          <Suspense fallback={<Spinner />}>
            <Screen />
          </Suspense>
        </HomeSub>
      </Main>
    </section>
  );
}
