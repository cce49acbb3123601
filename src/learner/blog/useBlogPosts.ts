import { useEffect } from 'react';
import { useLoad } from '~/core/requests/useLoad';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useAddressChoices } from '../home/useAddressChoices';
import {
  clearBlogPostsByUser,
  loadBlogPostCategoriesByUser,
  loadBlogPostsByUser,
  selectBlogPostsByUser,
} from './postRequests';

interface PostsWanted {
  /** Category whose posts are loaded, whatever category the page's address names. */
  channel?: string;
  /** Number of posts to load; all by default. */
  take?: number;
}

/** The posts that a person may read and that match the filters in the page's address. */
export function useBlogPosts({ channel, take }: PostsWanted = {}) {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const [params, choose] = useAddressChoices();
  const keyword = params.get('find') ?? '';
  const category = params.get('topic') ?? '';
  const posts = useAppSelector(selectBlogPostsByUser);

  useEffect(() => {
    dispatch(loadBlogPostCategoriesByUser(customerId, userId));
    return () => {
      dispatch(clearBlogPostsByUser());
    };
  }, [dispatch, customerId, userId]);
  const load = useLoad(
    'blogPostsByUser',
    loadBlogPostsByUser(customerId, userId, keyword, channel ?? category, 0, take),
  );

  return {
    posts,
    load,
    keyword,
    category,
    page: Number(params.get('posts')),
    isFiltered: keyword !== '' || category !== '',
    /** In the address, `posts` is the page number. A new search or category starts at the first page. */
    find: (text: string) => choose({ find: text || undefined, posts: undefined }),
    chooseCategory: (id: string) => choose({ topic: id || undefined, posts: undefined }),
    showAll: () => choose({ find: undefined, topic: undefined, posts: undefined }),
    goTo: (posts: number) => choose({ posts }),
  };
}

export type BlogList = ReturnType<typeof useBlogPosts>;
