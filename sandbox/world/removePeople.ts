/*
 * Removes people from each list of the instance that refers to them by id, and ends their sessions
 * last. Most lists are replaced by filtered ones, while messages, achievements and environments
 * stay and only lose the people's entries.
 */
import { partition } from 'es-toolkit';
import type { Instance } from './instance';
import { closeSessionsOf } from './sessions';
import type { World } from './world';

/**
 * Deletes people with all their results, messages and comments. What they wrote on the question board stays,
 * without their names, and what they bought still counts as sold.
 */
export function removePeople(world: World, instance: Instance, ids: number[]) {
  const isOther = ({ user_id }: { user_id: number }) => !ids.includes(user_id);
  instance.people = instance.people.filter(isOther);
  // The deleted accounts are needed once more, because their purchases move to a separate list. A
  // second call with the same ids finds no accounts and so adds no purchase twice.
  const [kept, deleted] = partition(instance.accounts, isOther);
  instance.accounts = kept;
  instance.purchases_of_deleted_people.push(...deleted.flatMap(({ purchases }) => purchases));
  instance.attempts = instance.attempts.filter(isOther);
  instance.deleted_attempts = instance.deleted_attempts.filter(isOther);
  instance.accesses = instance.accesses.filter(isOther);
  instance.exemptions = instance.exemptions.filter(isOther);
  instance.renewals = instance.renewals.filter(isOther);
  // A duel goes if either side is deleted, so the opponent who stays loses it too. Messages
  // between colleagues follow the same rule below.
  instance.duels = instance.duels.filter(
    ({ challenger_id, challenged_id }) => !ids.includes(challenger_id) && !ids.includes(challenged_id),
  );
  instance.activity_comments = instance.activity_comments.filter(isOther);
  instance.likes = instance.likes.filter(isOther);
  instance.blog.posts = instance.blog.posts.filter(isOther);
  instance.blog.comments = instance.blog.comments.filter(isOther);
  instance.colleague_messages = instance.colleague_messages.filter(
    ({ sender_id, recipient_id }) => !ids.includes(sender_id) && !ids.includes(recipient_id),
  );
  for (const message of instance.messages) message.recipients = message.recipients.filter(isOther);
  for (const achievement of instance.achievements)
    achievement.user_achievements = achievement.user_achievements.filter(isOther);
  for (const environment of instance.environments) environment.members = environment.members.filter(isOther);
  // The people and their accounts are already gone from the instance here, so the sessions are
  // closed by id.
  closeSessionsOf(world, instance, ids);
}
