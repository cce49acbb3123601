/*
 * Lets people read blog posts, write and delete comments, and page through both. Single posts and
 * all comment routes go through postOf, which looks the post up for the signed-in person, while
 * the list applies mayRead itself. Comments form a tree by parent_id, and presentComment builds it
 * for the client. Deleting a comment only switches its status off, and later steps depend on that
 * flag.
 */
import { omit } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type BlogComment, type BlogPost, commentsOn, countComments, findPost, mayRead } from '../world/blog';
import type { Instance } from '../world/instance';
import { tellAdministrators } from '../world/messages';
import { findPerson, ownRecord } from '../world/people';
import { nextId } from '../world/world';

/**
 * Whether a post belongs to the category that a request names, either by the category's id or by its
 * `channel`.
 */
const isOfCategory = ({ blog }: Instance, { category_id }: BlogPost, asked: string) =>
  blog.categories.some(
    ({ id, channel }) => id === category_id && [String(id), channel?.toLowerCase()].includes(asked),
  );

/**
 * Sends just the name, so the rest of the person's record stays out of the posts.
 */
const authorOf = (instance: Instance, userId: number) => ({ name: findPerson(instance, userId).name });

function listPosts(call: Call) {
  const { instance, query } = call;
  const person = ownRecord(call);
  const category = query.get('category')?.toLowerCase();
  // Dates are compared as text, which orders ISO timestamps correctly, and swapping the two
  // operands puts the newest first. The instance's own list isn't reordered, because toSorted
  // returns a copy.
  const posts = instance.blog.posts
    .filter((post) => mayRead(instance, person, post))
    .filter((post) => !category || isOfCategory(instance, post, category))
    .toSorted((one, other) => other.registration_date.localeCompare(one.registration_date));

  // This route calls its search text keyword, while pageOf is given it as search. The copy keeps
  // the request's own parameters unchanged.
  const search = new URLSearchParams(query);
  search.set('search', query.get('keyword') ?? '');
  const page = pageOf(posts, search, ['title', 'post']);
  if (!page.count) throw nothingFound();
  return {
    ...page,
    results: page.results.map((post) => ({
      ...omit(post, ['enable_post_comments']),
      user: authorOf(instance, post.user_id),
      total_of_comments: countComments(instance, post.post_id),
    })),
  };
}

/** A comment with all replies. */
function presentComment(instance: Instance, comment: BlogComment): object {
  // Calls itself for the replies to this comment, and so on until a comment has none. A reply to a
  // reply therefore appears two levels down in children.
  const { user_id, name, groups } = findPerson(instance, comment.user_id);
  return {
    ...omit(comment, ['user_id', 'post_id']),
    user: { user_id, name, groups: groups.map(({ description }) => ({ name: description })) },
    total_of_likes: instance.likes.filter(
      ({ entity_type, entity_id }) => entity_type === 'CG' && entity_id === comment.id,
    ).length,
    children: commentsOn(instance, comment.post_id, comment.id).map((answer) =>
      presentComment(instance, answer),
    ),
  };
}

const postOf = ({ instance, person, param }: Call) => findPost(instance, person, param('postId'));

function listComments(call: Call) {
  const { instance, query } = call;
  // Paging comes first, so that presentComment builds reply trees only for the comments of the
  // asked page.
  const { count, results } = pageOf(commentsOn(instance, postOf(call).post_id), query, []);
  if (!count) throw nothingFound();
  return { count, results: results.map((comment) => presentComment(instance, comment)) };
}

function postComment(call: Call) {
  const { world, instance, person, clock, body } = call;
  const { post_id, title, enable_post_comments } = postOf(call);
  if (!enable_post_comments) throw refuse(403, 'Este post não recebe comentários.');
  const { comment, parent_id } = body<{ comment?: string; parent_id?: number | null }>();
  if (!comment?.trim()) throw refuse(400, 'O comentário está vazio.');
  // Without a parent_id, the text "null" or "undefined" is compared and matches no id, so parent
  // stays undefined. A deleted comment has a false status and can't be found as a parent either.
  const parent = instance.blog.comments.find(
    (one) => one.post_id === post_id && one.status && String(one.id) === String(parent_id),
  );
  // Separates a comment without a parent, which is fine, from one that names a parent that can't
  // be used. Otherwise a reply to a deleted comment would be stored at the top level.
  if (parent_id && !parent) throw refuse(400, 'O comentário respondido não existe mais.');
  const posted: BlogComment = {
    id: nextId(world),
    post_id,
    parent_id: parent?.id ?? null,
    comment,
    status: true,
    user_id: person.user_id,
    registration_date: clock.now().toISOString(),
  };
  instance.blog.comments.push(posted);
  const moment = { world, instance, now: clock.now() };
  const values = { '[PUBLICACAO]': title, '[COMENTARIO]': comment };
  // The administrators are told after the comment is stored, so refused comments cause no message.
  // The bracketed keys stand for the title and the comment text.
  tellAdministrators(moment, 'blog/edit', 'adminNotificationPostBlogComment', person, values);
  return new Created({ result: { id: posted.id } });
}

/** Authors can delete their comments, and administrators all of them. */
function deleteComment(call: Call) {
  const { instance, person, param } = call;
  const { post_id } = postOf(call);
  const comment = instance.blog.comments.find(
    (one) => one.post_id === post_id && String(one.id) === param('commentId'),
  );
  // A comment that was already deleted is treated like one that never existed, so a second
  // deletion fails.
  if (!comment?.status) throw nothingFound();
  if (comment.user_id !== person.user_id && person.profile_adm_id !== 1)
    throw refuse(403, 'Este comentário é de outra pessoa.');
  // The record stays in the list, so replies that point to it keep a valid parent_id.
  comment.status = false;
}

export const blog: Family = {
  people: {
    'GET /api/:customerId/blog/categories/categoriesByUser/:userId': ({ instance }) =>
      listOf(instance.blog.categories.map((category) => omit(category, ['channel']))),

    'GET /api/:customerId/blog/posts/postsByUser/:userId': listPosts,
    'GET /api/:customerId/blog/posts/:postId': (call) => {
      // The lookup throws when it finds no post for this person, so the count and author below
      // always have one.
      const post = postOf(call);
      const total_of_comments = countComments(call.instance, post.post_id);
      return { result: { ...post, user: authorOf(call.instance, post.user_id), total_of_comments } };
    },
    'GET /api/:customerId/blog/posts/:postId/comments': listComments,
    'POST /api/:customerId/blog/posts/:postId/comments': postComment,
    'DELETE /api/:customerId/blog/posts/:postId/comments/:commentId': deleteComment,
  },

  administrators: {
    /** Sends `true` or `false` without an object around it. */
    'GET /api/:customerId/blog/posts/bestPractices/exists': ({ instance }) =>
      instance.blog.posts.some((post) => isOfCategory(instance, post, 'boaspraticas')),
  },
};
