/*
 * Turns demo posts with nested comments into the flat lists of a blog, and collects the likes on
 * the comments along the way. Ages in hours become ISO dates counted back from `now`, so the blog
 * looks equally recent whenever it is created.
 */
import { subHours } from 'date-fns';
import type { Blog, BlogCategory, BlogPost } from '../world/blog';
import type { Learning } from '../world/learning';

interface Said {
  by: number;
  text: string;
  hoursAgo: number;
  likedBy?: number[];
  /** Whether the comment was deleted. */
  isGone?: boolean;
  answers?: Said[];
}

export interface DemoPost extends Omit<BlogPost, 'registration_date' | 'enable_post_comments'> {
  hoursAgo: number;
  isQuiet?: boolean;
  said?: Said[];
}

export const blogCategory = (
  id: number,
  [pt, en, es]: [string, string, string],
  channel?: string,
): BlogCategory => ({
  id,
  languages: Object.entries({ 'pt-BR': pt, 'en-US': en, 'es-ES': es }).map(([language_id, text]) => ({
    language_id,
    text,
  })),
  channel,
});

/** A blog with its likes. Comment ids start at 100 times the id of the post. */
export function demoBlog(
  categories: BlogCategory[],
  posts: DemoPost[],
  now: Date,
): Pick<Learning, 'blog' | 'likes'> {
  const blog: Blog = { categories, posts: [], comments: [] };
  const likes: Learning['likes'] = [];
  const momentOf = (hoursAgo: number) => subHours(now, hoursAgo).toISOString();

  for (const { hoursAgo, isQuiet, said = [], ...post } of posts) {
    const { post_id } = post;
    blog.posts.push({ ...post, enable_post_comments: !isQuiet, registration_date: momentOf(hoursAgo) });
    // Starts anew for each post and is shared by all levels of its comments. Post 3 gets 301, 302
    // and so on; a 101st comment would take 401, the first id of post 4.
    let id = post_id * 100;
    // Goes depth first: a comment takes its id before its answers, which need it as `parent_id`.
    // In post 3, a comment with two answers takes 301 to 303, and the next one at the top gets
    // 304.
    const add = (comments: Said[], parent_id: number | null) => {
      for (const { by, text, isGone, likedBy = [], answers = [], ...when } of comments) {
        id += 1;
        // A deleted comment stays in the list with a false `status`, so its answers still have a
        // parent.
        const comment = { id, post_id, parent_id, comment: text, status: !isGone, user_id: by };
        blog.comments.push({ ...comment, registration_date: momentOf(when.hoursAgo) });
        likes.push(...likedBy.map((user_id) => ({ entity_type: 'CG', entity_id: comment.id, user_id })));
        add(answers, comment.id);
      }
    };
    add(said, null);
  }
  return { blog, likes };
}
