import { sumBy } from 'es-toolkit';
import { nothingFound } from '../kit/refusal';
import { memberOf } from './environments';
import type { Instance } from './instance';
import type { Person } from './people';
import { findEnvironment } from './standings';

/** Posts that the environments of a company show, and what people say about them. */
export interface Blog {
  categories: BlogCategory[];
  posts: BlogPost[];
  comments: BlogComment[];
}

export interface BlogCategory {
  id: number;
  languages: { language_id: string; text: string }[];
  /** by which a channel of its own asks for it */
  channel?: string;
}

export interface BlogPost {
  post_id: number;
  competition_id: number;
  /** who wrote it */
  user_id: number;
  category_id: number;
  title: string;
  /** address of its cover, empty for none */
  image: string;
  /** markup */
  post: string;
  enable_post_comments: boolean;
  /** uploaded for the text */
  post_images?: { image: string | null }[];
  registration_date: string;
}

export interface BlogComment {
  id: number;
  post_id: number;
  /** the comment that it answers */
  parent_id: number | null;
  comment: string;
  /** false for one that was taken back */
  status: boolean;
  user_id: number;
  registration_date: string;
}

export const newBlog = (): Blog => ({ categories: [], posts: [], comments: [] });

/** People read the posts of their own environments, administrators all of them. */
export const mayRead = (instance: Instance, person: Person, { competition_id }: BlogPost) =>
  person.profile_adm_id === 1 || Boolean(memberOf(findEnvironment(instance, competition_id), person));

export function findPost(instance: Instance, person: Person, id: string): BlogPost {
  const post = instance.blog.posts.find(({ post_id }) => String(post_id) === id);
  if (!post || !mayRead(instance, person, post)) throw nothingFound();
  return post;
}

/** The comments on a post, or the answers to one of them, in the order in which they were written. */
export const commentsOn = ({ blog }: Instance, postId: number, parentId: number | null = null) =>
  blog.comments.filter(({ post_id, parent_id }) => post_id === postId && parent_id === parentId);

/** With a comment that was taken back go the answers to it. */
export const countComments = (instance: Instance, postId: number, parentId: number | null = null): number =>
  sumBy(commentsOn(instance, postId, parentId), ({ id, status }) =>
    status ? 1 + countComments(instance, postId, id) : 0,
  );
