/*
 * Lets editors manage blog posts and their categories. Adding and changing a post share sentPost,
 * which picks the permitted fields and checks them before anything is stored. Changes are made
 * directly on the objects that findPost and namedCategory return, whereas removals assign filtered
 * lists back to the instance's blog.
 */
import { pick } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type BlogCategory, type BlogPost, countComments, findPost } from '../world/blog';
import { findEnvironment } from '../world/standings';
import { nextId } from '../world/world';

/**
 * Only these fields are taken from a request. An author, id or registration date in the body is
 * left out, so an edit can't alter them.
 */
const FIELDS = ['title', 'category_id', 'image', 'enable_post_comments', 'post', 'post_images'] as const;

function sentPost({ instance, body }: Call) {
  const post = pick(body<BlogPost>(), [...FIELDS]);
  // Text made only of spaces counts as missing. A change needs both title and text too, because it
  // runs through the same check.
  if (!post.title?.trim() || !post.post?.trim()) throw refuse(400, 'Informe o título e o texto.');
  if (!instance.blog.categories.some(({ id }) => id === post.category_id))
    throw refuse(400, 'Esta categoria não existe.');
  return { ...post, image: post.image ?? '' };
}

/** The signed-in person is always the author, whatever the request says. */
function addPost(call: Call) {
  const { world, instance, person, clock, body } = call;
  const { competition_id } = findEnvironment(instance, body<BlogPost>().competition_id).record;
  const post_id = nextId(world);
  // Spread after the sent fields, so these values would win if a name ever occurred in both.
  const own = { post_id, competition_id, user_id: person.user_id };
  instance.blog.posts.push({ ...sentPost(call), ...own, registration_date: clock.now().toISOString() });
  return new Created({ post_id });
}

function changePost(call: Call) {
  const post = findPost(call.instance, call.person, call.query.get('postId') ?? '');
  // Validation finishes before the assignment, so a refused change leaves the post as it was.
  // Fields missing from the body keep their old value, except image, which sentPost sets to an
  // empty string.
  Object.assign(post, sentPost(call));
}

function removePost(call: Call) {
  const { blog } = call.instance;
  const { post_id } = findPost(call.instance, call.person, call.param('postId'));
  // The comments go together with their post, as they refer to it by post_id and would otherwise
  // be left without one.
  blog.posts = blog.posts.filter((post) => post.post_id !== post_id);
  blog.comments = blog.comments.filter((comment) => comment.post_id !== post_id);
}

function listPosts({ instance, query }: Call) {
  // The competition must be named: without competitionId the comparison is with null, which no
  // text equals, and the request ends with nothing found.
  const posts = instance.blog.posts
    .filter(({ competition_id }) => String(competition_id) === query.get('competitionId'))
    .toSorted((one, other) => other.registration_date.localeCompare(one.registration_date));
  const { count, results } = pageOf(posts, query, []);
  if (!count) throw nothingFound();
  return {
    count,
    results: results.map((post) => ({
      ...post,
      total_of_comments: countComments(instance, post.post_id),
    })),
  };
}

function namedCategory({ instance, param }: Call): BlogCategory {
  const category = instance.blog.categories.find(({ id }) => String(id) === param('categoryId'));
  if (!category) throw nothingFound();
  return category;
}

/**
 * The client wraps the languages in a label object, while the category stores them directly.
 */
const sentLanguages = ({ body }: Call) => body<{ label: Pick<BlogCategory, 'languages'> }>().label.languages;

export const blogEditing: Family = {
  administrators: {
    'GET /api/:customerId/blog/categories': ({ instance }) =>
      listOf(instance.blog.categories.map(({ id, languages }) => ({ id, languages }))),
  },
  editors: {
    'blog/edit': {
      'GET /api/:customerId/blog/posts': listPosts,
      'POST /api/:customerId/blog/posts': addPost,
      'PUT /api/:customerId/blog/posts': changePost,
      'DELETE /api/:customerId/blog/posts/:postId': removePost,
      'POST /api/:customerId/blog/categories': (call) => {
        const id = nextId(call.world);
        call.instance.blog.categories.push({ id, languages: sentLanguages(call) });
        return new Created({ id });
      },
      'PUT /api/:customerId/blog/categories/:categoryId': (call) => {
        namedCategory(call).languages = sentLanguages(call);
      },
      'DELETE /api/:customerId/blog/categories/:categoryId': (call) => {
        const { blog } = call.instance;
        // Looked up first so that an unknown id raises an error instead of silently removing
        // nothing. The result is the stored object itself, which is why the filter can compare by
        // identity.
        const category = namedCategory(call);
        blog.categories = blog.categories.filter((one) => one !== category);
      },
    },
  },
};
