import { defineLoad } from '~/core/requests/defineLoad';

type Id = string | number;

/** A post in the format in which its editor loads and saves it. */
export interface EditedPost {
  post_id?: number;
  /** id of the author */
  user_id: Id;
  competition_id: number;
  title: string;
  category_id?: number | null;
  /** address of the cover picture */
  image?: string | null;
  enable_post_comments: boolean;
  /** text with markup */
  post: string;
  /** pictures uploaded for the text */
  post_images?: { image: string }[];
  total_of_comments?: number;
}

interface ListedPost {
  postId: number;
  title: string;
  totalOfComments: number;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    blogPost: ResultBody<EditedPost>;
    blogPosts: ListBody<ListedPost>;
  }
}

export const loadBlogPosts = defineLoad({
  entity: 'blogPosts',
  request: (customerId: Id, competitionId: Id, skip = 0, take?: number, category?: string) => ({
    url: `/${customerId}/blog/posts`,
    params: { competitionId, skip, take, category },
  }),
});

export const loadBlogPost = defineLoad({
  entity: 'blogPost',
  request: (customerId: Id, competitionId: Id, postId: Id) => ({
    url: `/${customerId}/blog/posts/${postId}`,
    params: { competitionId },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});
