/*
 * Handles comments on activities and likes on any kind of entity. Comments are kept in one flat
 * list for the instance, where `parent_id` links a reply to its comment, and `seesCommentsOf`
 * decides for each author whether the reader gets to see them. Posting requires membership of the
 * module's environment and notifies administrators after the comment is stored. Likes have no id
 * of their own: they are matched as whole objects built by `ownLikeOf`.
 */
import { isEqual } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { findActivity } from '../world/activities';
import type { ActivityComment } from '../world/comments';
import { memberOf } from '../world/environments';
import { tellAdministrators } from '../world/messages';
import { findPerson, presentPeople } from '../world/people';
import { findRound } from '../world/rounds';
import { nextId } from '../world/world';

/**
 * Measured before trimming: 512 characters pass and 513 are refused.
 */
const MAX_LENGTH = 512;

/** Whether a person sees somebody's comments on an activity. Administrators see all. */
function seesCommentsOf({ instance, person }: Call, activityId: number, authorId: number): boolean {
  // Settles the two simple cases before the activity or anybody's groups are looked up.
  if (person.user_id === authorId || person.profile_adm_id === 1) return true;
  const { comment_target_audience_id: audience } = findActivity(instance, activityId);
  const groupsOf = (userId: number) => findPerson(instance, userId).groups.map(({ group_id }) => group_id);
  // With 2, other people's comments stay hidden; with 1, the groups decide below; any other value
  // shows them to everybody.
  if (audience !== 1) return audience !== 2;
  // One shared group is enough. An author or reader without groups shares none, so the comment
  // stays hidden.
  return groupsOf(authorId).some((id) => groupsOf(person.user_id).includes(id));
}

function listComments(call: Call) {
  const { instance, query } = call;
  // Query values are text, hence the conversion of the ids. The visibility test comes last, so its
  // lookups run just for comments on the requested activity.
  const comments = instance.activity_comments.filter(
    ({ round_id, activity_id, user_id }) =>
      String(round_id) === query.get('roundId') &&
      String(activity_id) === query.get('activityId') &&
      seesCommentsOf(call, activity_id, user_id),
  );
  if (!comments.length) throw nothingFound();
  return listOf(
    comments.map((comment) => {
      // Picks three fields so that the rest of the person's record isn't sent to other readers.
      const { user_id, name, thumb } = findPerson(instance, comment.user_id);
      return { ...comment, user: { user_id, name, thumb } };
    }),
  );
}

function postComment({ world, instance, person, clock, body }: Call) {
  const { round_id, activity_id, comment, parent_id } = body<Record<string, string>>();
  const { environment } = findRound(instance, round_id ?? '');
  const { title } = findActivity(instance, Number(activity_id));
  if (!memberOf(environment, person)) throw refuse(403, 'Você não participa deste ambiente.');
  if (!comment?.trim() || comment.length > MAX_LENGTH)
    throw refuse(400, 'O comentário está vazio ou longo demais.');
  // Without a `parent_id` this searches for the text "undefined", finds nothing, and the comment
  // goes to the top level.
  const parent = instance.activity_comments.find(
    (one) => String(one.activity_comment_id) === String(parent_id),
  );
  // Covers two cases. An unknown parent gives undefined, and a parent that is itself a reply has a
  // number; neither is null, so both are refused. Replies therefore stay one level deep.
  if (parent_id && parent?.parent_id !== null) throw refuse(400, 'O comentário respondido não existe mais.');
  const posted: ActivityComment = {
    activity_comment_id: nextId(world),
    round_id: Number(round_id),
    activity_id: Number(activity_id),
    parent_id: parent?.activity_comment_id ?? null,
    comment,
    last_update_date: clock.now().toISOString(),
    user_id: person.user_id,
  };
  instance.activity_comments.push(posted);
  const moment = { world, instance, now: clock.now() };
  const values = { '[ATIVIDADE]': title, '[COMENTARIO]': comment };
  tellAdministrators(moment, 'activity/edit', 'adminNotificationActivityComment', person, values);
  return new Created({ result: posted });
}

/** Authors can delete their comments together with the replies, and administrators all of them. */
function deleteComment({ instance, person, param }: Call) {
  const all = instance.activity_comments;
  const find = (id: unknown) =>
    all.find(({ activity_comment_id }) => String(activity_comment_id) === String(id));
  const comment = find(param('commentId'));
  if (!comment) throw nothingFound();
  // The author of the comment replied to counts as an owner too and can delete replies under it.
  // For a top-level comment `parent_id` is null, which matches no id, so its own author is what
  // counts.
  const isOwn = [comment, find(comment.parent_id)].some((one) => one?.user_id === person.user_id);
  if (!isOwn && person.profile_adm_id !== 1) throw refuse(403, 'Este comentário é de outra pessoa.');
  instance.activity_comments = all.filter((one) => one !== comment);
}

/** People in a module's environment, who can be mentioned in comments. */
function listAudience({ instance, query }: Call) {
  // The audience is the module's whole environment, not just the people who have started the
  // module.
  const { environment } = findRound(instance, query.get('roundId') ?? '');
  return listOf(
    presentPeople(instance)
      .filter((person) => memberOf(environment, person))
      .map(({ user_id, name }) => ({ user_id, name })),
  );
}

/**
 * Must have exactly the fields of a stored like, because `isEqual` compares complete objects. With
 * a field added here, likes stored earlier would no longer match.
 */
const ownLikeOf = ({ person, param }: Call) => ({
  entity_type: param('entityType'),
  entity_id: Number(param('entityId')),
  user_id: person.user_id,
});

const LIKES = '/api/:customerId/likes/entityTypes/:entityType/entities/:entityId';

export const comments: Family = {
  people: {
    'GET /api/:customerId/commentActivity': listComments,
    'POST /api/:customerId/commentActivity': postComment,
    'DELETE /api/:customerId/commentActivity/:commentId': deleteComment,
    'GET /api/:customerId/users/userAudience': listAudience,

    [`GET ${LIKES}`]: ({ instance, param }: Call) =>
      listOf(
        instance.likes.filter(
          ({ entity_type, entity_id }) =>
            entity_type === param('entityType') && String(entity_id) === param('entityId'),
        ),
      ),
    [`GET ${LIKES}/isLiked`]: (call: Call) => ({
      result: { is_liked: call.instance.likes.some((one) => isEqual(one, ownLikeOf(call))) },
    }),
    [`POST ${LIKES}`]: (call: Call) => {
      const like = ownLikeOf(call);
      // Liking twice leaves a single entry, and the answer is the same both times.
      if (!call.instance.likes.some((one) => isEqual(one, like))) call.instance.likes.push(like);
      return new Created();
    },
    [`DELETE ${LIKES}`]: (call: Call) => {
      const like = ownLikeOf(call);
      // Removes the person's own like and leaves those of others. Without such a like the list
      // keeps its content and no error is raised.
      call.instance.likes = call.instance.likes.filter((one) => !isEqual(one, like));
    },
  },
};
