import { sumBy } from 'es-toolkit';
import { nothingFound } from '../kit/refusal';
import { memberOf } from './environments';
import type { Instance } from './instance';
import type { Person } from './people';
import { findEnvironment } from './standings';

export interface Blog {
  categories: BlogCategory[];
  posts: BlogPost[];
  comments: BlogComment[];
}

export interface BlogCategory {
  id: number;
  languages: { language_id: string; text: string }[];
  /** Name by which some pages request the posts of this category, in place of `id`. */
  channel?: string;
}

export interface BlogPost {
  post_id: number;
  competition_id: number;
  /** Author. */
  user_id: number;
  category_id: number;
  title: string;
  /** Address of the cover picture; empty for none. */
  image: string;
  /** HTML. */
  post: string;
  enable_post_comments: boolean;
  /** Pictures that the author uploaded to use in `post`. */
  post_images?: { image: string | null }[];
  registration_date: string;
}

export interface BlogComment {
  id: number;
  post_id: number;
  /** The comment to which this one replies. */
  parent_id: number | null;
  comment: string;
  /** False for a deleted comment. */
  status: boolean;
  user_id: number;
  registration_date: string;
}

export const newBlog = (): Blog => ({ categories: [], posts: [], comments: [] });

/** People may read the posts of their own environments; administrators may read all posts. */
export const mayRead = (instance: Instance, person: Person, { competition_id }: BlogPost) =>
  person.profile_adm_id === 1 || Boolean(memberOf(findEnvironment(instance, competition_id), person));

export function findPost(instance: Instance, person: Person, id: string): BlogPost {
  const post = instance.blog.posts.find(({ post_id }) => String(post_id) === id);
  if (!post || !mayRead(instance, person, post)) throw nothingFound();
  return post;
}

/** Comments on a post, or the replies to `parentId`, oldest first. */
export const commentsOn = ({ blog }: Instance, postId: number, parentId: number | null = null) =>
  blog.comments.filter(({ post_id, parent_id }) => post_id === postId && parent_id === parentId);

/** Leaves out deleted comments and the replies to them. */
export const countComments = (instance: Instance, postId: number, parentId: number | null = null): number =>
  sumBy(commentsOn(instance, postId, parentId), ({ id, status }) =>
    status ? 1 + countComments(instance, postId, id) : 0,
  );
