/*
 * Lets an administrator edit the filter behind a message's target audience, and looks up the
 * people it matches. The stored criteria become a filter once, the filter tab edits that filter,
 * and every edit is turned back into criteria, which drive the request for recipients. Confirming
 * hands the caller the criteria together with the people found for them. The dialog itself stores
 * nothing.
 */
import { isEqual, pick } from 'es-toolkit';
import { useMemo, useState } from 'react';
import type { NotificationContent } from '~/core/notifications/notificationMessages';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Table } from '~/shell/ui/table/Table';
import { AnalyticsFilter } from '../audience/AnalyticsFilter';
import { audienceCriteriaToFilter, filterToAudienceCriteria } from '../audience/criteria';
import { messageOffer } from '../audience/filterOffer';
import { WorkDialog } from '../kit/host/WorkDialog';
import { LoadFailed } from '../kit/LoadFailed';
import { findRecipients, type MessageKind, type NotificationRecipient } from './notifications';

type Audience = NotificationContent['target_audience'];

interface NotificationAudienceTableProps {
  typeMessage: MessageKind;
  initialAudienceParams: Audience;
  /**
   * Both values stem from the current filter: the criteria that define the audience, and the
   * people found for them.
   */
  onConfirm: (chosen: { audienceParams: Audience; audienceUsers: NotificationRecipient[] }) => void;
  onClickOutside: () => void;
}

/**
 * One shared array, so that `people` keeps the same reference between renders while there is no
 * result.
 */
const NO_PEOPLE: NotificationRecipient[] = [];

/** Chooses the audience of a message, and lists the people who belong to it now. */
export function NotificationAudienceTable(props: NotificationAudienceTableProps) {
  const { typeMessage, initialAudienceParams, onConfirm, onClickOutside } = props;
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // The initializer runs on the first render only. `start` therefore stays fixed as the base for
  // `hasChanges`, and a later change of the prop does not overwrite edits.
  const [start] = useState(() => audienceCriteriaToFilter(initialAudienceParams));
  const [filter, setFilter] = useState(start);
  // Keeps just the two fields that make up a target, dropping whatever else the conversion adds.
  // Memoized, so the array changes only when the filter does.
  const audience = useMemo(
    () => filterToAudienceCriteria(filter).map((one) => pick(one, ['entity_type_id', 'entity_id'])),
    [filter],
  );
  // Without criteria there is nothing to look up, so no request is made.
  const { data, status, error, loadAgain } = useRequest(
    audience.length ? findRecipients(customerId, typeMessage, audience) : undefined,
  );
  // Results count only once loaded. While a search runs or after it failed, the list is empty and
  // the tab shows 0.
  const people = (status === 'loaded' && data?.results) || NO_PEOPLE;

  // Placed in both tabs, so that a running or failed search is visible whichever tab is open.
  const search = (
    <>
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
    </>
  );

  return (
    <WorkDialog
      title={t('vyx.admin.notificattionFormAudience.audienceTarget')}
      medium
      fixedHeight
      customClass="NotificationAudienceTable"
      hasChanges={!isEqual(filter, start)}
      canConfirm={status !== 'loading'}
      onClose={onClickOutside}
      onConfirm={() => onConfirm({ audienceParams: audience, audienceUsers: people })}
    >
      <NavTabs>
        <NavTab label={t('vyx.admin.notificattionFormAudience.filters')}>
          <AnalyticsFilter filter={filter} onFilterChange={setFilter} offer={messageOffer} size="small" />
          {search}
        </NavTab>
        <NavTab label={t('vyx.admin.notificattionFormAudience.audience')} count={people.length}>
          {search}
          {status === 'loaded' && people.length === 0 && <p>{t('vyx.ui.autocompletenonefound')}</p>}
          {people.length > 0 && (
            <Table<NotificationRecipient>
              data={people}
              keyField="user_id"
              nameField="name"
              allowSort
              pageCount={20}
              columns={{
                user_id: { label: '#' },
                name: { label: t('vyx.admin.notificattionFormAudience.name') },
                email: { label: t('vyx.admin.UserList.Email') },
              }}
            />
          )}
        </NavTab>
      </NavTabs>
    </WorkDialog>
  );
}
