/*
 * Shows the learner's environments as pages of cards. The list comes from the store, is sorted as
 * a whole and only then cut into pages, so a mandatory environment moves ahead even from the far
 * end. The page number is kept in the address, and choosing another page writes it there and
 * scrolls to the top of the list.
 */
import { sortBy } from 'es-toolkit';
import { useRef } from 'react';
import { loadUserCompetitions, selectUserCompetitions } from '~/core/environment/userCompetitions';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { goToStart } from '~/shell/ui/behaviour/goToStart';
import { Pagination } from '~/shell/ui/table/Pagination';
import { EmptyState } from '../../layout/EmptyState';
import { RetryMessage } from '../../RetryMessage';
import { CardsSkeleton } from '../CardsSkeleton';
import { pageOf } from '../paging';
import { useAddressChoices } from '../useAddressChoices';
import { useOwnLoad } from '../useOwnLoad';
import { CardCompetition, isMandatory } from './CardCompetition';

/** The learner's environments as cards, mandatory ones first. */
export function HomeCompetitionMain() {
  const t = useTranslate();
  const [params, choose] = useAddressChoices();
  const list = useRef<HTMLDivElement>(null);
  const { status, error, loadAgain } = useOwnLoad('userCompetitions', loadUserCompetitions);
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  // Loading, failure and a truly empty list are told apart only when there is nothing to show;
  // environments already in the store stay visible during a reload.
  if (environments.length === 0) {
    if (status === 'loading') return <CardsSkeleton />;
    if (status === 'failed')
      return <RetryMessage text={t('vyx.ui.environmentsloaderror')} error={error} onRetry={loadAgain} />;
    return <EmptyState icon="map" text={t('vyx.ui.noenvironments')} />;
  }

  // false sorts before true, hence the negation: mandatory environments give false and come first.
  // Within both groups the id decides, so 7, 9 and a mandatory 412 become 412, 7, 9. sortBy
  // returns a new array and leaves the store's list as it is.
  const sorted = sortBy(environments, [(environment) => !isMandatory(environment), 'competitionId']);
  // The address may hold anything. Text that is no number becomes NaN, which pageOf treats like 0
  // and turns into page 1; part=9 of 3 pages gives page 3.
  const { shown, currentPage, totalPages } = pageOf(sorted, Number(params.get('part')));
  return (
    <div ref={list} className="CompetitionMain__BodyCardsSection">
      {shown.map((environment) => (
        <CardCompetition key={environment.competitionId} environment={environment} />
      ))}
      {totalPages > 1 && (
        <div className="CompetitionMain__BodyCardsSection__footer">
          <Pagination
            {...{ currentPage, totalPages }}
            onPageChange={(part) => {
              choose({ part });
              goToStart(list.current);
            }}
          />
        </div>
      )}
    </div>
  );
}
