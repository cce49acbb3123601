/*
 * Puts together the page of the question board: filters, the part for asking, the list, the
 * pagination and an overlay during changes. Questions and their count come from the store, while
 * useBoardList supplies the filters, the page, the loading state and the calls that load again.
 * Filter choices and page turns go through `apply`, which first lets go of questions kept for a
 * writer. Two contexts reach down to the forms: ChangeBoard carries the function that runs a save,
 * and KeepQuestion connects an open WritingForm with the list.
 */
import { useRef } from 'react';
import { useParams } from 'react-router';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { TryAgain } from '~/shell/loading/TryAgain';
import { goToStart } from '~/shell/ui/behaviour/goToStart';
import { Button } from '~/shell/ui/buttons/Button';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { TablePagination } from '~/shell/ui/table/TablePagination';
import { BackLink } from '../layout/BackLink';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import { EnvironmentTrackMenu } from '../track/EnvironmentTrackMenu';
import { AskQuestion } from './AskQuestion';
import './DirectChannel.css';
import { FilterBar } from './FilterBar';
import { Question } from './Question';
import { PAGE_SIZE, selectWikis, selectWikisCount } from './questions';
import { ChangeBoard, useBoardList } from './useBoardList';
import { useTopicsLoad } from './useTopics';
import { KeepQuestion, useWrittenAt } from './writtenAt';

/** The question board, where a company's people ask, answer and discuss. */
export function DirectChannel() {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  // May hold more than the store's list, because a question stays on show while somebody is
  // writing at it. The rest of the component therefore tests `questions` and not the store.
  const { shown: questions, keeper, letGo } = useWrittenAt(useAppSelector(selectWikis));
  // Rounds up, so that a partly filled last page counts: with a PAGE_SIZE of 10, 21 questions
  // would give 3 pages. An empty board gives 0, and the pagination appears only from 2 pages on.
  const pages = Math.ceil(useAppSelector(selectWikisCount) / PAGE_SIZE);
  const board = useBoardList(competitionId);
  const list = useRef<HTMLElement>(null);
  const { hasArrived } = useTopicsLoad();

  /**
   * Loads the questions for other filters or another page. Questions that were shown only because the person
   * was writing an answer may disappear.
   */
  function apply(...wanted: Parameters<typeof board.apply>) {
    // Releases the kept questions first, so that they are not carried over into the result for
    // other filters or another page.
    letGo();
    board.apply(...wanted);
  }
  function turnTo(page: number) {
    // The empty object leaves the filters as they are; only the page changes.
    apply({}, page);
    // The section is rendered whatever the loading state, so the ref is set by the time a page can
    // be chosen.
    goToStart(list.current);
  }

  function renderList() {
    // Comes before the checks of the status, so that the old questions, and the forms open inside
    // them, stay while a reload runs or after it fails. The section then only gets its loading
    // class or the message about stale questions. Testing the status first would unmount those
    // forms.
    if (questions.length > 0) {
      return (
        <KeepQuestion value={keeper}>
          <ul className="DirectChannel__questions">
            {questions.map((question) => (
              <Question key={question.wiki_id} question={question} />
            ))}
          </ul>
        </KeepQuestion>
      );
    }
    if (board.status === 'loading') return <Spinner />;
    if (board.status === 'failed')
      return <RetryMessage text={t('vyx.board.notloaded')} error={board.error} onRetry={board.loadAgain} />;
    // Reached only with an empty list that is neither loading nor failed. The button to clear the
    // filters appears only if filters can be the reason for the emptiness.
    return (
      <EmptyState icon="comments" text={t(board.isFiltered ? 'vyx.board.nomatch' : 'vyx.board.empty')}>
        {board.isFiltered && (
          <Button look="outlined" clickHandler={board.reset}>
            {t('vyx.board.clearfilters')}
          </Button>
        )}
      </EmptyState>
    );
  }

  return (
    <ChangeBoard value={board.change}>
      <div className="DirectChannel__container">
        <div className="DirectChannel__content">
          <div className="DirectChannel__top">
            <div className="DirectChannel__Header">
              <BackLink className="DirectChannel_Back_Button">{t('vyx.admin.DirectChannel.Back')}</BackLink>
              <EditorShortcut place="directChannel" facts={{ competitionId: Number(competitionId) }} />
            </div>
            <h1 className="DirectChannel__Title">{t('vyx.admin.DirectChannel.DirectChanelTitle')}</h1>
            <FilterBar bar={board.bar} onType={board.setKeyWord} onApply={apply} />
          </div>
          <AskQuestion hasTopics={hasArrived} onAsked={() => board.page > 1 && apply()} />
          <section
            ref={list}
            className={classNames(
              'DirectChannel__list',
              board.status === 'loading' && 'DirectChannel__list--loading',
            )}
            aria-label={t('vyx.board.questions')}
            aria-busy={board.status === 'loading'}
            tabIndex={-1}
          >
            {board.status === 'failed' && questions.length > 0 && (
              <MessageAlert type="danger">
                <TryAgain
                  look="plain"
                  size="tiny"
                  text={t('vyx.board.stale')}
                  error={board.error}
                  onRetry={board.loadAgain}
                />
              </MessageAlert>
            )}
            {renderList()}
          </section>
          {pages > 1 && (
            <div className="RenderPagination__Container">
              <TablePagination cur={board.page} max={pages} onPageChange={turnTo} />
            </div>
          )}
        </div>
        <EnvironmentTrackMenu />
        {board.isChanging && (
          <div className="DirectChannel__changing">
            <Spinner showWaitingMessages />
          </div>
        )}
      </div>
    </ChangeBoard>
  );
}
