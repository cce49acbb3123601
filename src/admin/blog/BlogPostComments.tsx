/*
 * Loads the comments on the post being edited and shows them in the same thread component that
 * learners use. The post and its environment come from the surrounding form, so this must be
 * rendered inside the form's provider.
 */
import { useWatch } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { loadBlogPostComments, selectBlogThread } from '~/learner/blog/commentRequests';
import { CommentThread } from '~/learner/comments/CommentThread';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { CommentText } from '../activities/CommentText';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import type { EditedPost } from './blogPosts';

/**
 * CommentThread takes a permission check and a deletion handler. Refusing every comment and doing
 * nothing keeps the thread read-only here.
 */
const nobodyMay = () => false;
const nothing = () => {};

/** Shows the comments on the post; administrators can only read them here. */
export function BlogPostComments() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const [postId = '', competitionId] = useWatch<EditedPost, ['post_id', 'competition_id']>({
    name: ['post_id', 'competition_id'],
  });
  // The flag matches the one passed to loadBlogPostComments below; change the two together.
  const comments = useAppSelector((state) => selectBlogThread(state, true));
  const { status, error, loadAgain } = useScreenLoad(
    'blogPostComments__inEditor',
    loadBlogPostComments(customerId, competitionId, postId, true),
  );
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  // Comes after the checks for loading and failure, so an empty list here means that the post has
  // no comments, not that they are still on their way.
  if (!comments.length)
    return <MessageAlert type="warning">{t('vyx.admin.CommentList.MessageAlertWarning')}</MessageAlert>;
  return (
    <CommentThread
      comments={comments}
      block="CommentList__item"
      isWithoutFaces
      renderText={(text) => <CommentText text={text} />}
      mayDelete={nobodyMay}
      onDelete={nothing}
    />
  );
}
