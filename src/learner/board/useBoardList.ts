import { isEqual } from 'es-toolkit';
import { createContext, useEffect, useRef, useState } from 'react';
import { failedResponseOf } from '~/core/http/apiError';
import { useLoad } from '~/core/loads/useLoad';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import {
  type BoardFilters,
  clearWikis,
  loadWikis,
  PAGE_SIZE,
  selectWikis,
  selectWikisCount,
} from './questions';

export type Change = AppThunk<Promise<unknown>>;

/**
 * Sends a change of the board, one at a time, and shows the board as it is then. False when it failed, of which a
 * notice has told.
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

/** The questions that the bar above them asks for, a page at a time. */
export function useBoardList(competitionId: string) {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const postsByCompetition = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'enable_posts_by_competition_on_direct_channel'),
  );
  /** what the bar shows; a text that is being typed is not asked for yet */
  const [bar, setBar] = useState(NO_FILTERS);
  const [asked, setAsked] = useState({ filters: NO_FILTERS, page: 1 });
  const [isChanging, setIsChanging] = useState(false);
  const isRunning = useRef(false);

  /** Asks for what the bar shows, with a change to it. Other questions begin at their first page. */
  function ask(change: Partial<BoardFilters> = {}, page = 1) {
    const filters = { ...bar, ...change };
    setBar(filters);
    setAsked({ filters, page: isEqual(filters, asked.filters) ? page : 1 });
  }

  const load: AppThunk<Promise<void>> = async (_, getState) => {
    const place = { customerId, userId, competitionId: Number(competitionId), postsByCompetition };
    await dispatch(loadWikis(place, asked.page, asked.filters));
    // The last question of the last page is gone.
    if (selectWikis(getState()).length === 0 && asked.page > 1)
      ask({}, Math.ceil(selectWikisCount(getState()) / PAGE_SIZE) || 1);
  };
  const { status, error, askAgain, isRefreshing } = useLoad(
    'wiki',
    load,
    JSON.stringify([asked, postsByCompetition]),
  );
  useEffect(() => () => void dispatch(clearWikis()), [dispatch]);

  async function change(send: Change) {
    if (isRunning.current) return false;
    isRunning.current = true;
    setIsChanging(true);
    try {
      await dispatch(send);
      askAgain();
      return true;
    } catch (error) {
      console.error(error);
      // A refusal most likely means that another person has changed the same: load what is stored now.
      if (REFUSED.includes(failedResponseOf(error).status ?? 0)) askAgain();
      return false;
    } finally {
      isRunning.current = false;
      setIsChanging(false);
    }
  }

  return {
    bar,
    setKeyWord: (keyWord: string) => setBar({ ...bar, keyWord }),
    ask,
    reset: () => ask(NO_FILTERS),
    isFiltered: !isEqual(asked.filters, NO_FILTERS),
    page: asked.page,
    status,
    error,
    askAgain,
    change,
    isChanging: isChanging || isRefreshing,
  };
}
