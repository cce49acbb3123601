/*
 * Lays out the new home in three parts: the main side menu, the content in the middle and a second
 * side menu. The company's settings decide whether the middle holds tabs, a preview of the blog
 * with two posts, both or neither. The blog loads lazily with an empty fallback, so the tabs don't
 * wait for it.
 */
import { Suspense } from 'react';
import { selectInstanceSettings } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { PageParts } from '~/shell/loading/PageParts';
import './HomeMainNew.css';
import { HomeTabs } from './HomeTabs';
import { BlockBlog } from './lazyBlocks';
import { HomeMenuSideMain } from './side/HomeMenuSideMain';
import { HomeMenuSideMore } from './side/HomeMenuSideMore';

/** The new home: tabs with environments and tracks, beside the learner's profile and achievements. */
export function HomeMainNew() {
  const settings = useAppSelector(selectInstanceSettings);
  // One enabled view is enough to mount the tabs. `HomeTabs` may still render nothing, because it
  // also checks `enable_my_profile_view`.
  const hasTabs = settings.enable_tab_competition_view?.enabled || settings.enable_tab_track_view?.enabled;
  return (
    <>
      {/* Companies' style sheets fill this empty element. */}
      <div className="BackButton__Container">
        <div className="BackButton__SideMenuEmptySpace" />
      </div>
      <div className="HomeMainNew__Container">
        <PageParts>
          <HomeMenuSideMain />
        </PageParts>
        <div className="HomeMainNew__ContentWrapper">
          <PageParts>
            {hasTabs && <HomeTabs />}
            {settings.enable_my_profile_view?.enabled && settings.enable_blog_preview?.enabled && (
              <Suspense fallback={null}>
                <BlockBlog customClass="HomeMainNew_Blog" pageSize={2} />
              </Suspense>
            )}
          </PageParts>
        </div>
        <HomeMenuSideMore />
      </div>
    </>
  );
}
