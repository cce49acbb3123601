/*
 * Draws a controlled search field. The text belongs to the caller, so an edit, like a click on the
 * icon that empties the field, only goes out through onSearch. While the text is empty, the icon
 * has no click handler.
 */
import { useTranslate } from '~/core/translation/translate';
import { InputText } from '~/shell/ui/inputs/InputText';

interface ReportListSearchBarProps {
  search: string;
  onSearch: (text: string) => void;
}

/** Searches the reports after every letter. */
export function ReportListSearchBar({ search, onSearch }: ReportListSearchBarProps) {
  const t = useTranslate();
  return (
    <div className="ReportListSearchBar">
      <InputText
        name="reportSearch"
        customClass="ReportListSearchBar_Search"
        label={t('vyx.admin.ReportListReports.SearchReport')}
        placeholder={t('vyx.admin.ReportListReports.SearchBy')}
        type="search"
        value={search}
        rightIcon={search ? 'times' : 'search'}
        rightIconOnClick={search ? () => onSearch('') : undefined}
        onChange={({ target }) => onSearch(target.value)}
      />
    </div>
  );
}
