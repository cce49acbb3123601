/*
 * Puts together the classic home: the acceptance term, then the header, then the blocks. The
 * environments are part of it for every company, while the other blocks each depend on settings
 * from the store. The blocks get no data from here, only limits and addresses, and look after
 * their own content.
 */
import { Suspense } from 'react';
import { selectExpandedViewEnabled, selectInstanceSettings } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { PageParts } from '~/shell/loading/PageParts';
import { classNames } from '~/shell/ui/display/classNames';
import { AcceptanceTerm } from '../../acceptanceTerm/AcceptanceTerm';
import { BlockAchievements } from '../blocks/BlockAchievements';
import { BlockCompetition } from '../blocks/BlockCompetition';
import { BlockLeaderboard } from '../blocks/BlockLeaderboard';
import { BlockSkill } from '../blocks/BlockSkill';
import { BlockBlog } from '../lazyBlocks';
import { HomeHeader } from './HomeHeader';
import './HomeMain.css';

/**
 * The classic home: the learner's name and points, then the first environments, achievements, blog posts and
 * so on.
 */
export function HomeMain() {
  const settings = useAppSelector(selectInstanceSettings);
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  // A block whose setting is off is not mounted at all, so its hooks don't run and it starts no
  // load of its own. The blog has its own Suspense boundary with an empty fallback, so waiting for
  // its code doesn't hide the blocks beside it.
  return (
    <div className="HomeMain">
      <AcceptanceTerm />
      <div className="HomeMain__header">
        <PageParts>
          <HomeHeader />
        </PageParts>
      </div>
      <div className={classNames('HomeMain__body', isExpanded && 'HomeMain__body--expandedView')}>
        <PageParts>
          <BlockCompetition take={3} showFooter />
          {settings.enable_skills_view?.enabled && <BlockSkill />}
          {settings.enable_ranking_view?.enabled && settings.enable_general_ranking?.enabled && (
            <BlockLeaderboard take={5} showFooter />
          )}
          {settings.enable_achievements_view?.enabled && (
            <BlockAchievements numOfAchievements={9} seeAllAt="/home/achievements" />
          )}
          {settings.enable_blog_preview?.enabled && (
            <Suspense fallback={null}>
              <BlockBlog take={2} />
            </Suspense>
          )}
        </PageParts>
      </div>
    </div>
  );
}
