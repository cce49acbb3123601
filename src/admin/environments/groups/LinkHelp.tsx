import { formatDateTime } from '~/core/dates';
import { sameId } from '~/core/legacy';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/Help';

interface LinkHelpProps {
  /** a person's id, or their name */
  linked_by?: string | number | null;
  /** as ISO 8601, or as people read it */
  registration_date?: string | null;
  tabIndex: number;
}

/** Who linked a group to the environment, and when. */
export function LinkHelp({ linked_by: by, registration_date: since, tabIndex }: LinkHelpProps) {
  const t = useTranslate();
  const person = useAppSelector((state) =>
    selectResults(state, 'users').find(({ userId }) => sameId(userId, by)),
  );
  const name = /^\d+$/.test(String(by)) ? (person?.name ?? '') : by;
  const known = by || since;
  return (
    <Help tabIndex={tabIndex} icon="info-circle" customClass="Help__Content">
      <div className="Help__Content_Container">
        <span className="Help__Content_Top">
          {known
            ? `${t('vyx.admin.LinkedBy')} ${name || t('vyx.admin.NoInformation')}, ${t('vyx.admin.In').trim()} ${formatDateTime(since) || (since ?? '')}`
            : t('vyx.admin.NoInformation')}
        </span>
      </div>
    </Help>
  );
}
