/*
 * Shows a single blog post, chosen by the ids in the route, and its comments below. The outer
 * component reads the route and draws the frame, while the inner one loads the post into the store
 * and reads it from there. Comments appear unless the post sets enable_post_comments to false; a
 * post that lacks the field has them.
 */
import { useEffect } from 'react';
import { useParams } from 'react-router';
import { safeAddress } from '~/core/addresses/addresses';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import { BlogComments } from './BlogComments';
import { BlogFrame } from './BlogFrame';
import './BlogSelect.css';
import { clearBlogPostByUser, loadBlogPostByUser, selectBlogPostByUser } from './postRequests';

interface PostProps {
  competitionId: string;
  postId: string;
}

/** Shows a post of an environment with its comments. */
export function BlogSelect() {
  const t = useTranslate();
  const { competitionId = '', blogId: postId = '' } = useParams();
  return (
    <BlogFrame
      className="BlogSelect"
      back={t('vyx.admin.BlogSelect.Back')}
      shortcut={<EditorShortcut place="blogPost" facts={{ postId, competitionId }} />}
    >
      <Post key={postId} {...{ competitionId, postId }} />
    </BlogFrame>
  );
}

/**
 * Keyed by the post's id, so that going from one post to another mounts it anew, with its
 * comments, instead of updating it.
 */
function Post({ competitionId, postId }: PostProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const post = useAppSelector(selectBlogPostByUser);
  const { status, error, loadAgain } = useLoad(
    'blogPostByUser',
    loadBlogPostByUser(customerId, competitionId, postId),
  );
  // Empties the store only on unmount. Since a stored post is drawn whatever the status of the
  // load, the next page would otherwise begin with this one.
  useEffect(
    () => () => {
      dispatch(clearBlogPostByUser());
    },
    [dispatch],
  );

  // A post in the store goes before the status, so a reload or its failure does not remove it from
  // the page. Without a post, a load that is neither running nor failed means that it is gone.
  if (!post) {
    if (status === 'loading') return <Spinner />;
    if (status === 'failed')
      return <RetryMessage text={t('vyx.blog.postfailed')} error={error} onRetry={loadAgain} />;
    return <EmptyState icon="book-open" text={t('vyx.blog.postgone')} />;
  }
  // A text of blanks counts as none. The cover is drawn only in place of a missing text; if both
  // are missing, title, author and date remain.
  const text = post.post?.trim();
  const cover = safeAddress(post.image);
  return (
    <>
      <article className="BlockBlogContainerDetail">
        <h1>{post.title}</h1>
        <p className="BlockBlogContainerDetail__facts">
          {post.user?.name && `${t('vyx.admin.BlogSelect.CreatedBy')} ${post.user.name} · `}
          {formatDate(post.registration_date)}
        </p>
        {text ? (
          <HtmlContent className="BlockBlogContainerDetail__text" html={text} />
        ) : (
          cover && (
            <p className="BlockBlogContainerDetail__text">
              <img src={cover} alt="" />
            </p>
          )
        )}
      </article>
      {post.enable_post_comments !== false && <BlogComments {...{ competitionId, postId }} />}
    </>
  );
}
