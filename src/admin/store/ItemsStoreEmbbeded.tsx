import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';
import { LegacyPage } from '../legacyPages/LegacyPage';
import { ListFilterBar } from '../list/ListFilterBar';
import { useListFilters } from '../list/useListFilters';

/** The store as the older back office edits it. */
export default function ItemsStoreEmbbeded() {
  const t = useTranslate();
  const filtering = useListFilters('itemsStoreEmbbeded');
  const { competitionId } = filtering.filters;
  return (
    <div className="ItemsStoreEmbbeded EditorDefaultList">
      <div className="EditorDefaultList__header">
        <ListFilterBar names={['competitionId']} testId="ItemsStoreEmbbeded" {...filtering} />
      </div>
      {competitionId ? (
        <LegacyPage
          className="ItemsStoreEmbbeded__iframe"
          title={t('vyx.admin.editorNavBar.ItemsStore')}
          path={`/adm/competition/storeItems/StoreItems.aspx?competitionId=${encodeURIComponent(competitionId)}&embbeded=true`}
        />
      ) : (
        <div className="EditorDefaultList__empty">
          <FriendlyWarningMessage
            title={t('vyx.admin.ItemsStoreEmbbeded.MessageAlertNoItem')}
            description={t('vyx.admin.ItemsStoreEmbbeded.MessageAlertAlterFilter')}
          />
        </div>
      )}
    </div>
  );
}
