import { isEqual } from 'es-toolkit';
import { createContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { failedResponseOf } from '~/core/http/apiError';
import { useLoad } from '~/core/requests/useLoad';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useAddressChoices } from '../home/useAddressChoices';
import { type BoardFilters, clearWikis, loadWikis, PAGE_SIZE, selectWikisCount } from './questions';

export type Change = AppThunk<Promise<unknown>>;

/**
 * Sends a change and reloads the board. Resolves with false if the change failed, which a notice tells, or if
 * another change is still running.
 */
export const ChangeBoard = createContext<(change: Change) => Promise<boolean>>(async () => false);

const NO_FILTERS: BoardFilters = {
  typeId: '',
  subjectId: '',
  situation: '',
  keyWord: '',
  displayOnlyUserWikis: false,
};

const REFUSED = [403, 404, 409];

/** The questions that match the filters, one page at a time. The page's address keeps the filters. */
export function useBoardList(competitionId: string) {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const postsByCompetition = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'enable_posts_by_competition_on_direct_channel'),
  );
  const [params, choose] = useAddressChoices();
  const filters: BoardFilters = {
    typeId: params.get('type') ?? '',
    subjectId: params.get('subject') ?? '',
    situation: params.get('situation') ?? '',
    keyWord: params.get('find') ?? '',
    displayOnlyUserWikis: params.has('own'),
  };
  const page = Number(params.get('questions')) || 1;
  /** Search text that has been typed, but not submitted. */
  const [typed, setTyped] = useState<string>();
  const bar = { ...filters, keyWord: typed ?? filters.keyWord };
  const [isChanging, setIsChanging] = useState(false);
  const isRunning = useRef(false);

  /**
   * Applies `change` and the typed search text to the filters. With changed filters, the list starts at its
   * first page.
   */
  function apply(change: Partial<BoardFilters> = {}, wantedPage = 1) {
    const next = { ...bar, ...change };
    setTyped(undefined);
    choose({
      type: next.typeId || undefined,
      subject: next.subjectId || undefined,
      situation: next.situation || undefined,
      find: next.keyWord || undefined,
      own: next.displayOnlyUserWikis ? 1 : undefined,
      questions: isEqual(next, filters) && wantedPage > 1 ? wantedPage : undefined,
    });
  }

  const place = { customerId, userId, competitionId: Number(competitionId), postsByCompetition };
  const { status, error, loadAgain, isRefreshing } = useLoad('wiki', loadWikis(place, page, filters));
  const lastPage = useAppSelector((state) => Math.ceil(selectWikisCount(state) / PAGE_SIZE) || 1);
  // The shown page no longer exists, because its last question was deleted.
  const isPastEnd = status === 'loaded' && page > lastPage;
  const turnBack = useEffectEvent(() => choose({ questions: lastPage }));
  useEffect(() => {
    if (isPastEnd) turnBack();
  }, [isPastEnd]);
  useEffect(() => () => void dispatch(clearWikis()), [dispatch]);

  async function change(send: Change) {
    if (isRunning.current) return false;
    isRunning.current = true;
    setIsChanging(true);
    try {
      await dispatch(send);
      loadAgain();
      return true;
    } catch (error) {
      console.error(error);
      // Refusals usually mean that another person has changed or deleted the post, so the board loads again.
      if (REFUSED.includes(failedResponseOf(error).status ?? 0)) loadAgain();
      return false;
    } finally {
      isRunning.current = false;
      setIsChanging(false);
    }
  }

  return {
    bar,
    setKeyWord: setTyped,
    apply,
    reset: () => apply(NO_FILTERS),
    isFiltered: !isEqual(filters, NO_FILTERS),
    page,
    status,
    error,
    loadAgain,
    change,
    isChanging: isChanging || isRefreshing,
  };
}
