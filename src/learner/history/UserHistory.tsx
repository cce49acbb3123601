/*
 * Shows a person's history as a row of counting cards above detailed tables. One request delivers
 * the data, `historySections` turns it into sections, and both the cards and the tables are drawn
 * from these. A card is linked to its table through the section's id.
 */
import { useRef } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { useTranslate } from '~/core/translation/translate';
import { goToStart } from '~/shell/ui/behaviour/goToStart';
import { CardsSkeleton } from '../home/CardsSkeleton';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import { historySections } from './historySections';
import { UserHistoryDetails } from './UserHistoryDetails';
import { UserHistoryHeaderCard } from './UserHistoryHeaderCard';
import './UserHistory.css';
import { fetchUserHistory } from './historyRequests';

interface UserHistoryProps {
  /** Id of another person, whose history an administrator views. */
  userId?: string | number;
}

/**
 * The key remounts the page for another person, so no state of the previous one, such as an
 * expanded table, carries over.
 */
export const UserHistory = ({ userId }: UserHistoryProps) => <History key={userId} userId={userId} />;

function History({ userId }: UserHistoryProps) {
  const t = useTranslate();
  const page = useRef<HTMLDivElement>(null);
  // The second argument changes with the person. For one's own history, it is the text
  // "undefined".
  const { data: history, status, error, loadAgain } = useRequest(fetchUserHistory(userId), String(userId));
  // Data decides before the status does: once a history is there, it stays on screen whatever a
  // later request does. Without data, each status other than loading leads to the retry message.
  if (!history) {
    if (status === 'loading') return <CardsSkeleton />;
    return <RetryMessage text={t('vyx.ui.historynotloaded')} error={error} onRetry={loadAgain} />;
  }

  const sections = historySections(history);
  if (sections.length === 0) {
    return (
      <div className="UserHistory__Empty">
        <EmptyState icon="flag" text={t('vyx.admin.UserHistory.ThereIsNohistoricalData')} />
      </div>
    );
  }
  // Finds the table by the `data-section` attribute that `UserHistoryDetails` sets. Cards get this
  // handler only if their section has rows, which is also the condition for drawing the table.
  const show = (id: string) => goToStart(page.current?.querySelector<HTMLElement>(`[data-section="${id}"]`));
  return (
    <div ref={page} className="UserHistory">
      <section className="UserHistory__Header">
        <h2>{t('vyx.admin.UserHistory.Engagement')}</h2>
        <div className="UserHistory__HeaderCards">
          {sections
            .filter(({ count }) => count > 0)
            .map(({ id, icon, card, count, rows }) => (
              <UserHistoryHeaderCard
                key={id}
                iconName={icon}
                description={t(card)}
                count={count}
                clickHandler={rows.length > 0 ? () => show(id) : undefined}
              />
            ))}
        </div>
      </section>
      {sections
        .filter(({ rows }) => rows.length > 0)
        .map((section) => (
          <UserHistoryDetails key={section.id} section={section} isOwn={!userId} />
        ))}
    </div>
  );
}
