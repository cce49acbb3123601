import type { UseFormReturn } from 'react-hook-form';
import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { isSame } from '../../../kit/form/isSame';
import type { ActivityValues } from '../../activityValues';
import {
  defaultsOf,
  type GameValues,
  schemaOf,
  selectLanguage,
  valuesFor,
  withoutNewIds,
} from './gameValues';
import { readJson, selectMinigame } from './minigames';

/** The values of each game chosen earlier in the same form. */
const toldBefore = new WeakMap<object, Map<unknown, GameValues>>();

/** Whether people have changed the questions that came with a game. */
const hasOwnQuestions = ({ questions = [] }: GameValues, state: StoreState) =>
  questions.length > 0 &&
  !selectResults(state, 'minigames').some((game) =>
    isSame(readJson<GameValues>(game.json_data).questions, withoutNewIds(questions)),
  );

/**
 * Switches the form to another game. Values that people have entered for that game before come back, and
 * questions that they have written for the last game are taken over.
 */
export function changeGame(
  { control, getValues, setValue }: UseFormReturn<ActivityValues>,
  from: unknown,
  to: unknown,
  state: StoreState,
) {
  const game = selectMinigame(state, to);
  if (!game || from === to) return;
  const before = getValues('game') ?? {};
  const told = toldBefore.get(control) ?? new Map<unknown, GameValues>();
  toldBefore.set(control, told.set(from, structuredClone(before)));

  const values = told.get(to) ?? defaultsOf(game, selectLanguage(state));
  if (!values.questions || !hasOwnQuestions(before, state)) return setValue('game', values);
  const questions = before.questions?.map((question) => ({
    ...values.questions?.find(({ questionId }) => sameId(questionId, question.questionId)),
    ...question,
  }));
  setValue('game', valuesFor({ ...values, questions }, schemaOf(game)));
}
