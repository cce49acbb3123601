/*
 * Defines the editor for a blog post as a configuration for recordEditor, with one tab for the
 * post and one for its comments. The categories are loaded along with the post because read
 * compares the post's category with the stored options. Within the form, the category field gets
 * its options and its actions from useCategories, which changes categories on the service at once,
 * apart from saving the post. Saving sends a put if the record has a post_id and a post otherwise,
 * then names the stored lists that have to be loaded again.
 */
import { useMemo } from 'react';
import { type UseFormReturn, useFormContext, useWatch } from 'react-hook-form';
import { logFailure } from '~/core/log';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { MAX_TAKE } from '~/data/listConstants';
import { recordEditor } from '../kit/editors/recordEditor';
import { useFormActions } from '../kit/form/formActions';
import { picturesForText } from '../legalTexts/picturesForText';
import { BlogPostComments } from './BlogPostComments';
import {
  addBlogCategory,
  deleteBlogCategory,
  loadBlogPostCategories,
  renameBlogCategory,
  selectBestPracticesId,
  selectCategoryOptions,
} from './blogCategories';
import { type EditedPost, loadBlogPost, loadBlogPosts } from './blogPosts';

const FOLDER = 'posts';
/**
 * Supplies both the starting values and the form element for pictures in the text. They share the
 * folder with the cover's media library.
 */
const pictures = picturesForText(FOLDER, 'vyx.admin.TextPictures.OfPost');

/** Props for the post's category field. Its list also lets people add, rename and delete categories. */
function useCategories() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { getValues } = useFormContext<EditedPost>();
  const { noteStored } = useFormActions();
  const categories = useAppSelector(selectCategoryOptions);
  const bestPracticesId = useAppSelector(selectBestPracticesId);
  // Keeps the same props object until one of the dependencies changes, for example after a
  // category is added, so that other renders don't hand the field new functions.
  return useMemo(
    () => ({
      options: [{ value: 0, label: t('vyx.admin.all.Select') }, ...categories],
      onAdd: (text: string) => dispatch(addBlogCategory(text)),
      onEdit: (id: string | number, text: string) => dispatch(renameBlogCategory(id, text)),
      // The form is touched only after the service has deleted the category. A failed deletion
      // goes to logFailure instead and leaves the chosen category as it was.
      onDelete: ({ value }: { value: string | number }) =>
        dispatch(deleteBlogCategory(value)).then(() => {
          // Reads the choice when the deletion has finished, since it may have changed meanwhile.
          // If category 4 was deleted and 4 is still chosen, the field becomes null, and being
          // required it needs a new choice before the post can be saved. If 5 is chosen, nothing
          // changes.
          if (getValues('category_id') === value) noteStored({ category_id: null });
        }, logFailure),
      deletionNote({ value }: { value: string | number }) {
        const note = t('vyx.admin.BlogForm.DeletedCategory');
        // Deleting the best practices category also affects a channel that learners see, so its
        // note gets a second paragraph with the channel's translated name. With bestPracticesId 7,
        // value 7 gives both paragraphs and value 8 only the first.
        if (value !== bestPracticesId) return note;
        const channel = t('vyx.track.bestpracticeschannel');
        return `${note}\n\n${fillPlaceholders(t('vyx.admin.BlogForm.EmptiesChannel'), { channel })}`;
      },
    }),
    [t, dispatch, categories, bestPracticesId, getValues, noteStored],
  );
}

/** Hides the tab for comments while there are none. */
function useCommentCount({ control }: UseFormReturn<EditedPost>) {
  // The total is undefined while the form has no such value, as in a new post, and then counts as
  // 0. A total of 3 shows the tab with the number 3.
  const count = useWatch({ control, name: 'total_of_comments' }) ?? 0;
  return { comments: { visible: count > 0, count } };
}

/** The editor for a post in an environment's blog. */
export default recordEditor<'blogPost', EditedPost, 'post' | 'comments'>({
  form: 'editorBlogForm',
  block: 'BlogForm',
  entity: 'blogPost',
  load: (customerId, id, { competitionId = '' }) => loadBlogPost(customerId, competitionId, id),
  param: 'postId',
  path: 'blog/posts',
  id: 'post_id',
  findNew: {
    by: 'title',
    // Lists the posts of the record's own environment from the first one up to MAX_TAKE, so that a
    // new post can be found by its title beyond the usual page size.
    list: (customerId, { competition_id }) => loadBlogPosts(customerId, competition_id, 0, MAX_TAKE),
  },
  needs: [
    { entity: 'blogPostCategories__inEditor', load: (customerId) => loadBlogPostCategories(customerId) },
  ],
  // Clears the post's category if that was deleted.
  read: (post, state) =>
    selectCategoryOptions(state).some(({ value }) => value === post.category_id)
      ? post
      : { ...post, category_id: null },
  // Starting values for a new post: the signed-in administrator is its author and comments are on.
  // The environment arrives as text, so "201" becomes the number 201.
  start: ({ competitionId }, state) => ({
    ...pictures.start,
    user_id: selectIdentity(state).userId,
    competition_id: Number(competitionId),
    enable_post_comments: true,
  }),
  tabs: { post: { label: 'vyx.admin.BlogForm.Post' }, comments: { label: 'vyx.admin.BlogForm.Comments' } },
  useTabs: useCommentCount,
  elements: [
    {
      tab: 'post',
      type: 'InputText',
      name: 'title',
      label: 'vyx.admin.BlogForm.Title',
      placeholder: 'vyx.admin.BlogForm.PlaceholderTitle',
      required: true,
    },
    {
      tab: 'post',
      type: 'SelectDynamic',
      name: 'category_id',
      label: 'vyx.admin.BlogForm.Category',
      options: [],
      useProps: useCategories,
      required: true,
      gridSize: 50,
    },
    {
      tab: 'post',
      type: 'InputMediaLibrary',
      name: 'image',
      label: 'vyx.admin.BlogForm.Cover',
      path: FOLDER,
      extensions: FILE_EXTENSIONS.images.extensions,
      showFullUrl: true,
    },
    {
      tab: 'post',
      type: 'Checkbox',
      name: 'enable_post_comments',
      label: 'vyx.admin.BlogForm.EnablePostComments',
    },
    {
      tab: 'post',
      type: 'RichText',
      name: 'post',
      label: 'vyx.admin.BlogForm.Post',
      height: 400,
      // A post may consist of its cover alone.
      check: ({ post, image }) =>
        post?.trim() || image ? undefined : 'vyx.admin.FormEngine.MessageAlertRequired',
    },
    { tab: 'post', ...pictures.element },
    { tab: 'comments', component: BlogPostComments },
  ],
  // The service uses one address for new and changed posts.
  store: (record, { post_id }, { customerId }, notices) =>
    save(
      {
        url: `/${customerId}/blog/posts`,
        method: post_id ? 'put' : 'post',
        params: { postId: post_id },
        data: { ...record, postId: post_id },
      },
      notices,
    ),
  reload: ['blogPostsByUser', 'blogPostByUser', 'blogPostCategories'],
});
