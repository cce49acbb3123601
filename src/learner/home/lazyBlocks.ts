import { lazyScreen } from '~/shell/lazyScreen';

/** Below the first screen, and not of every company. */
export const BlockBlog = lazyScreen(() => import('../blog/BlockBlog'), 'BlockBlog', { isOptional: true });
