/*
 * Edits the inclusion and exception criteria of an audience in one tab and previews the matching
 * people in another. The stored criteria are turned into filters once, edited in that form, and
 * turned back into criteria on each change. That converted result drives both the request for
 * people and the value given to `onConfirm`. The request belongs to the dialog rather than to the
 * preview tab, because the tab's label shows its progress and count.
 */
import { isEqual } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { WorkDialog } from '../kit/host/WorkDialog';
import { type MatchingUser, matchingUsersRequest } from '../people/users';
import { AnalyticsFilter } from './AnalyticsFilter';
import { AudienceUsers } from './AudienceUsers';
import { type AudienceCriteriaSet, audienceCriteriaToFilter, filterToAudienceCriteria } from './criteria';
import { exceptionOffer, inclusionOffer } from './filterOffer';

interface AudienceModalProps {
  /**
   * Both lists are required; an audience without criteria passes empty arrays.
   */
  criteria: Required<AudienceCriteriaSet>;
  /** name of the audience, used for the exported file */
  name: string;
  /**
   * Receives both lists together. The caller stores them and closes the dialog by no longer
   * rendering it.
   */
  onConfirm: (criteria: Required<AudienceCriteriaSet>) => void;
  onClose: () => void;
}

/** Chooses whom an audience includes and excludes, and shows the resulting people. */
export function AudienceModal({ criteria, name, onConfirm, onClose }: AudienceModalProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // The initialisers run on the first render only, so later changes of `criteria` don't reach an
  // open dialog. Mount it anew to load other criteria.
  const [included, setIncluded] = useState(() => audienceCriteriaToFilter(criteria.add));
  const [excluded, setExcluded] = useState(() => audienceCriteriaToFilter(criteria.exception));
  // Keeps the filters as they were at opening. `hasChanges` compares by content, so undoing an
  // edit by hand makes the dialog count as unchanged again.
  const [start] = useState({ included, excluded });
  // Converted again only when one of the filters changes. Since the request and the confirm button
  // share this object, the preview is asked for exactly the criteria that would be confirmed.
  const chosen = useMemo(
    () => ({ add: filterToAudienceCriteria(included), exception: filterToAudienceCriteria(excluded) }),
    [included, excluded],
  );
  // `data` is split off, and the remaining request state is spread into `AudienceUsers`, which
  // needs the status, the error and the retry.
  const { data, ...requested } = useRequest(
    query<{ results?: MatchingUser[] }>(matchingUsersRequest(customerId, chosen), { silent: true }),
  );
  const isLoading = requested.status === 'loading';
  // An empty list also stands for "not loaded" and "failed", so `AudienceUsers` must look at the
  // status before it reports that nobody matches.
  const users = data?.results ?? [];
  // While a request runs, the tab's label gets this suffix and its count is 0, so that a number
  // from former criteria isn't taken for the current one.
  const loading = isLoading ? ` (${t('vyx.admin.notificattionFormAudience.LoadingAudienceUsers')})` : '';
  // Exceptions can be edited only while at least one inclusion criterion exists. Closing the
  // section doesn't empty `excluded`, which remains part of `chosen`.
  const isOpenToExceptions = chosen.add.length > 0;

  return (
    <WorkDialog
      title={t('vyx.admin.notificattionFormAudience.audienceTarget')}
      medium
      fixedHeight
      customClass="TargetAudienceFormAudience"
      hasChanges={!isEqual({ included, excluded }, start)}
      onClose={onClose}
      onConfirm={() => onConfirm(chosen)}
    >
      <NavTabs>
        <NavTab label={t('vyx.admin.notificattionFormAudience.filters')}>
          <MessageAlert type="info">{t('vyx.admin.notificattionFormAudience.MessageAlert')}</MessageAlert>
          <section className="TargetAudienceFormAudience__CriteriaAdd">
            <h2>
              <Icon name="check" /> {t('vyx.admin.notificattionFormAudience.CriteriaInclusion')}
            </h2>
            <p>{t('vyx.admin.notificattionFormAudience.CriteriaInclusionDetails')}</p>
            <AnalyticsFilter filter={included} onFilterChange={setIncluded} offer={inclusionOffer} />
          </section>
          <div
            className={classNames(
              'TargetAudienceFormAudience_AnalyticsFilter__Exception',
              !isOpenToExceptions && 'TargetAudienceFormAudience_AnalyticsFilter__Exception--disabled',
            )}
          >
            <section className="TargetAudienceFormAudience__CriteriaExceptions">
              <h2>
                <Icon name="times" /> {t('vyx.admin.notificattionFormAudience.CriteriaException')}
              </h2>
              <p>{t('vyx.admin.notificattionFormAudience.CriteriaExceptionDetails')}</p>
              <AnalyticsFilter
                filter={excluded}
                onFilterChange={setExcluded}
                offer={exceptionOffer}
                disabled={!isOpenToExceptions}
              />
            </section>
          </div>
        </NavTab>
        <NavTab
          label={t('vyx.admin.notificattionFormAudience.ViewAudienceUsers') + loading}
          count={isLoading ? 0 : users.length}
        >
          <AudienceUsers users={users} name={name} {...requested} />
        </NavTab>
      </NavTabs>
    </WorkDialog>
  );
}
