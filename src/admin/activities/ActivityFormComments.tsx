/*
 * Shows the comments on the open activity for one module at a time and lets administrators delete
 * them. `ActivityFormComments` decides which module applies, and `CommentList` loads that module's
 * thread into the store and renders it from there. The activity's id comes from the surrounding
 * form, so the section works only within its context.
 */
import { useState } from 'react';
import { useWatch } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { CommentThread, type ThreadComment } from '~/learner/comments/CommentThread';
import { deleteThread, loadActivityComments, selectActivityThread } from '~/player/comments/activityComments';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Select } from '~/shell/ui/inputs/Select';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import './ActivityFormComments.css';
import { selectRelationships } from './activities';
import type { ActivityValues } from './activityValues';
import { CommentText } from './CommentText';

interface CommentListProps {
  roundId: string;
  activityId: number;
}

/** Learners' comments on the activity in one module. */
function CommentList({ roundId, activityId }: CommentListProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const comments = useAppSelector((state) => selectActivityThread(state, true));
  // Fills the thread that the selector above reads, so the thread is shown only once the status is
  // neither 'loading' nor 'failed'.
  const { status, error, loadAgain } = useScreenLoad(
    'activityComments__inEditor',
    loadActivityComments(customerId, userId, roundId, activityId, true),
  );
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  // Reached only after a load that succeeded, so an empty list here means that there are no
  // comments.
  if (!comments.length) {
    return <MessageAlert type="warning">{t('vyx.admin.CommentList.MessageAlertWarning')}</MessageAlert>;
  }
  // Loads the thread again once the deletion has succeeded; a rejected deletion skips the reload.
  const remove = (comment: ThreadComment) => dispatch(deleteThread(comment)).then(loadAgain);
  return (
    <CommentThread
      comments={comments}
      block="CommentList__item"
      renderText={(text) => <CommentText text={text} />}
      mayDelete={() => true}
      onDelete={(comment) =>
        dispatch(
          showAlert({
            message: t('vyx.admin.CommentList.ConfirmRemove'),
            // Nothing is deleted until the administrator confirms the question.
            onConfirm: () => remove(comment),
          }),
        )
      }
    />
  );
}

/** Lets administrators read and delete learners' comments on the activity. */
export function ActivityFormComments() {
  const t = useTranslate();
  const activityId = Number(useWatch<ActivityValues, 'activity_id'>({ name: 'activity_id' }));
  const places = useAppSelector((state) => selectRelationships(state, activityId));
  const addressed = getQuerystringByKey(useLocation(), 'roundId');
  const [chosen, setChosen] = useState<string>();
  // The administrator's choice comes first, then the module in the address, then the first module
  // that holds the activity. With 12 in the address the section starts with '12', and choosing 15
  // changes it to '15'. The id from the store is turned into text to match the other two.
  const roundId = chosen ?? addressed ?? (places[0] && String(places[0].roundId));
  // An activity that is in no module, opened without one in the address, has no thread to show.
  if (!roundId) return null;
  // The select appears only if there are several modules. `key={roundId}` mounts a new
  // `CommentList` for another module, so that its load starts afresh.
  return (
    <section className="ActivityFormComments">
      <h2 className="text-md text-bold">{t('vyx.admin.ActivityFormComments.Comments')}</h2>
      {places.length > 1 && (
        <Select
          label={t('vyx.admin.ActivityFormComments.Filters')}
          value={roundId}
          options={places.map((place) => ({ value: place.roundId, label: place.roundName }))}
          onChange={({ target }) => setChosen(target.value)}
        />
      )}
      <CommentList key={roundId} {...{ roundId, activityId }} />
    </section>
  );
}
