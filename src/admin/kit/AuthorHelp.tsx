import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';

/** Who created a record and who changed it last, with the dates. */
export interface Authors {
  createdby?: number | string | null;
  createdByName?: string;
  registrationDate?: string;
  updatedBy?: number | string | null;
  updatedByName?: string;
  lastUpdate?: string;
}

interface AuthorHelpProps {
  record: Authors;
  /** text for a record without known authors */
  instead?: string;
}

/** Shows beside a record's name who created it and who changed it last. */
export function AuthorHelp({ record, instead }: AuthorHelpProps) {
  const t = useTranslate();
  const formatDate = useFormatDate();
  const line = (key: string, id: unknown, name: string | undefined, date: string | undefined) =>
    [t(key), id ? name : t('vyx.admin.NoInformation'), date && t('vyx.admin.In'), formatDate(date)]
      .map((part) => part?.trim())
      .filter(Boolean)
      .join(' ');
  if (instead) {
    return (
      <Help icon="info-circle" customClass="Help__Content Help--top">
        {instead}
      </Help>
    );
  }
  return (
    <Help icon="info-circle" customClass="Help__Content Help--top">
      <span className="Help__Content_Top">
        {line('vyx.admin.CreatedBy', record.createdby, record.createdByName, record.registrationDate)}
      </span>
      <br />
      <span className="Help__Content_Bottom">
        {line('vyx.admin.UpdatedBy', record.updatedBy, record.updatedByName, record.lastUpdate)}
      </span>
    </Help>
  );
}
