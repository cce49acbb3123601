/*
 * Configures the list of posts in one environment's blog and shows it below two switches for that
 * environment's settings. LIST tells useRecordList how to load, narrow, edit and remove posts, and
 * the component passes the result on to EditorDefaultList. The chosen environment drives both
 * parts: without it no posts are requested and no switches appear.
 */
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { SettingToggle } from '../settings/SettingToggle';
import './BlogList.css';
import { loadBlogPosts } from './blogPosts';

interface Row {
  postId: number;
  title: string;
  totalOfComments: number;
}

const LIST: RecordList<'blogPosts', Row> = {
  label: 'vyx.admin.BlogList.BlogPost',
  plural: 'vyx.admin.BlogList.BlogPosts',
  command: 'blog/all',
  testId: 'BlogList',
  entity: 'blogPosts',
  // Without an environment there is no request to make, hence undefined. Otherwise loading starts
  // at post 0: with loadAll it takes up to MAX_TAKE posts, and without it the undefined size
  // leaves the choice to loadBlogPosts.
  load: (customerId, { competitionId, loadAll }) =>
    competitionId ? loadBlogPosts(customerId, competitionId, 0, loadAll ? MAX_TAKE : undefined) : undefined,
  reload: ['blogPostsByUser', 'blogPostByUser', 'blogPostCategories'],
  read: (post) => post,
  id: 'postId',
  name: 'title',
  columns: {
    postId: { label: '#' },
    title: { label: 'vyx.admin.BlogList.Title' },
    totalOfComments: { label: 'vyx.admin.BlogList.Comments' },
  },
  narrowedBy: ['competitionId'],
  required: ['competitionId'],
  canLoadAll: true,
  add: { command: 'blog/add' },
  edit: { command: 'blog/edit', params: { postId: 'postId' } },
  remove: { question: 'vyx.admin.BlogList.ConfirmDeletionOfThePost', pathOf: (id) => `blog/posts/${id}` },
};

/** The posts of an environment's blog, with a switch for the blog itself. */
export default function BlogList() {
  const t = useTranslate();
  const list = useRecordList(LIST);
  const { competitionId } = list.filters;
  // Props common to both switches. The empty fallback only satisfies the type, because the
  // switches are rendered only when competitionId is set.
  const toggle = { competitionId: competitionId ?? '', orientation: 'left' };
  return (
    <EditorDefaultList<Row>
      {...list}
      beforeList={
        competitionId && (
          <div className="BlogList__settings">
            <SettingToggle
              {...toggle}
              settingName="enable_blog"
              label={t('vyx.admin.BlogList.EnableBlogOnEnvironment')}
              help={t('vyx.admin.BlogList.EnableBlogOnEnvironmentHelp')}
            />
            <SettingToggle
              {...toggle}
              settingName="enable_upload_image_and_comments_in_blog"
              label={t('vyx.admin.BlogList.EnableUploadImageInBlog')}
              help={t('vyx.admin.BlogList.EnableUploadImageInBlogHelp')}
            />
          </div>
        )
      }
    />
  );
}
