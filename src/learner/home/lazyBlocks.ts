import { lazyScreen } from '~/shell/loading/lazyScreen';

/** Loaded separately, because the blog stands far down the page and many companies have none. */
export const BlockBlog = lazyScreen(() => import('../blog/BlockBlog'), 'BlockBlog', { isOptional: true });
