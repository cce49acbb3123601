import { useParams } from 'react-router';
import { sameId } from '~/core/legacy';
import { useTranslate } from '~/core/translation/translate';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { BlogFrame } from './BlogFrame';
import { BlogPosts } from './BlogPosts';
import { useBlogPosts } from './useBlogPosts';

interface BlogProps {
  /** Shows only the posts of this category; by default all posts. */
  category?: string;
  /** Key of the page's title. */
  title?: string;
}

export function Blog({ category, title = 'vyx.admin.BlockBlogV2.Blog' }: BlogProps) {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const list = useBlogPosts({ channel: category });
  const own = list.posts.filter((post) => sameId(post.competitionId, competitionId));
  return (
    <BlogFrame
      className="Blog"
      back={t('vyx.admin.Blog.Back')}
      shortcut={<EditorShortcut place="blog" facts={{ competitionId }} />}
    >
      <BlogPosts list={list} shown={own} title={t(title)} />
    </BlogFrame>
  );
}

/** Page with posts in which people share what works well. */
export const BestPractices = () => <Blog category="BoasPraticas" title="vyx.track.bestpracticeschannel" />;
