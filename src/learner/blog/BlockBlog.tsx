import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { Pagination } from '~/shell/ui/table/Pagination';
import { Block } from '../home/blocks/Block';
import { SeeAll } from '../home/blocks/SeeAll';
import { pageOf } from '../home/paging';
import { BlogPosts } from './BlogPosts';
import { useBlogPosts } from './useBlogPosts';

interface BlockBlogProps {
  customClass?: string;
  /** Shows only the newest posts, with a link to all. */
  take?: number;
  /** Shows all posts, with this number on a page. */
  pageSize?: number;
}

/** Posts from all of the learner's environments, for the home and the blog page. */
export function BlockBlog({ customClass = '', take, pageSize }: BlockBlogProps) {
  const t = useTranslate();
  const list = useBlogPosts({ take });
  const { posts, load, isFiltered } = list;
  const isPreview = take !== undefined || pageSize !== undefined;
  const isEmpty = load.status === 'loaded' && posts.length === 0;
  if (isPreview && isEmpty && !isFiltered) return null;

  const { shown, currentPage, totalPages } = pageOf(posts.slice(0, take), list.page, pageSize ?? MAX_TAKE);
  return (
    <Block
      customClass={`BlockBlog BlockBlog_Container ${customClass}`}
      title={t('vyx.admin.BlockBlogV2.Blog')}
      titleClass="BlockBlog_Title"
    >
      <div className="BlockBlog_Container_Header">
        <BlogPosts list={list} shown={shown} />
      </div>
      {totalPages > 1 && (
        <div className="BlockBlog_Container__Footer">
          <Pagination {...{ currentPage, totalPages }} onPageChange={list.goTo} />
        </div>
      )}
      {take !== undefined && <SeeAll block="BlockBlog" to="/home/blog" />}
    </Block>
  );
}
