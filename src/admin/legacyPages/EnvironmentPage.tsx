import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { ListFilterBar } from '../kit/list/ListFilterBar';
import { useListFilters } from '../kit/list/useListFilters';
import { LegacyPage } from './LegacyPage';

interface EnvironmentPageProps {
  command: EditorCommand;
  /** prefix of the style classes */
  block: string;
  /** path within the back office */
  path: string;
  // Texts are translation keys.
  title: string;
  /** message shown while no environment is chosen */
  empty: { title: string; description: string };
}

/** A page of the older back office about one environment. */
export function EnvironmentPage({ command, block, path, title, empty }: EnvironmentPageProps) {
  const t = useTranslate();
  const filtering = useListFilters(command);
  const { competitionId } = filtering.filters;
  return (
    <div className={`${block} EditorDefaultList`}>
      <div className="EditorDefaultList__header">
        <ListFilterBar names={['competitionId']} testId={block} {...filtering} />
      </div>
      <div className="EditorDefaultList__list">
        {competitionId ? (
          <LegacyPage
            className={`${block}__iframe`}
            title={t(title)}
            path={`${path}?competitionId=${encodeURIComponent(competitionId)}&embbeded=true`}
          />
        ) : (
          <div className="EditorDefaultList__empty">
            <FriendlyWarningMessage title={t(empty.title)} description={t(empty.description)} />
          </div>
        )}
      </div>
    </div>
  );
}
