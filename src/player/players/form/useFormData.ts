import { useEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import {
  clearFormQuestions,
  type Id,
  loadFormQuestions,
  selectFormQuestions,
} from '~/core/questionnaire/questionnaire';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import {
  clearFormChoiceAnswers,
  clearFormQuestionAnswers,
  loadFormChoiceAnswers,
  loadFormQuestionAnswers,
  selectStoredAnswers,
} from './storedAnswers';

/** Editors that may change the questions, which are loaded again when the editor closes. */
const ACTIVITY_EDITORS = ['activity/add', 'activity/edit', 'activity/all'];

const ANSWERS = ['formQuestionAnswer', 'formChoiceAnswer'] as const;

/**
 * Loads a questionnaire while it is shown, and the stored answers if `withAnswers` is set. `stored` is
 * undefined until they are there.
 */
export function useFormData(activityId: Id, attemptId: Id, withAnswers: boolean) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const questions = useAppSelector(selectFormQuestions);
  const isEditing = ACTIVITY_EDITORS.includes(getQuerystringByKey(useLocation(), 'editor') ?? '');
  const [isLoading, setIsLoading] = useState(true);
  const [hasAnswers, setHasAnswers] = useState(false);
  const answers = useAppSelector(selectStoredAnswers);
  const error = useAppSelector((state) => {
    const names = ['formQuestions', ...(withAnswers ? ANSWERS : [])] as const;
    return names.map((name) => selectServiceError(state, name)).find(({ message }) => message !== undefined);
  });

  async function load() {
    const loads = [loadFormQuestions(customerId, activityId)];
    if (withAnswers) {
      loads.push(loadFormQuestionAnswers(customerId, activityId, attemptId));
      loads.push(loadFormChoiceAnswers(customerId, activityId, attemptId));
    }
    await Promise.all(loads.map((loadPart) => dispatch(loadPart)));
    setHasAnswers(withAnswers);
    setIsLoading(false);
  }

  useEffect(() => {
    function clear() {
      dispatch(clearFormQuestions());
      dispatch(clearFormQuestionAnswers());
      dispatch(clearFormChoiceAnswers());
    }
    // Clears the data first, because a late response may have brought the previous questionnaire.
    clear();
    return clear;
  }, [dispatch]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another questionnaire is another player
  useEffect(() => {
    if (!isEditing) load();
  }, [dispatch, isEditing, withAnswers]);

  function retry() {
    setIsLoading(true);
    load();
  }
  return { questions, stored: withAnswers && hasAnswers ? answers : undefined, isLoading, error, retry };
}
