/*
 * Offers templates to download and takes a filled spreadsheet, which is sent as soon as it is
 * chosen. The two selects are independent: `template` names what is downloaded, `type` what the
 * file is imported as. An upload first loads a customer token, then sends the file, and puts the
 * rows of the response into the table of errors. A failure is logged, and a lost response also
 * brings a warning.
 */
import { type ReactNode, useState } from 'react';
import { appConfig } from '~/core/config';
import { type ImportRowErrors, UnknownImport, uploadImportFile } from '~/core/jobs/imports';
import { logFailure } from '~/core/log';
import { addNotificationWarning } from '~/core/notifications/notices';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { loadCustomerToken } from '~/core/user/customerToken';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { FileInput } from '~/shell/ui/inputs/FileInput';
import { Select } from '~/shell/ui/inputs/Select';
import { DIRECT_TYPES } from './directTypes';
import './ImportList.css';
import { useTemplate } from './TemplateDownload';

const EXTENSIONS = ['xlsx', 'xls'];

/** Imports a spreadsheet at once, and lists the errors in its rows. */
export default function ImportList() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [template, setTemplate] = useState('');
  const { isComing, download } = useTemplate();
  const [type, setType] = useState('');
  const [isSending, setIsSending] = useState(false);
  // Taken from the `results` of a response; the table appears only when there is at least one row.
  const [faults, setFaults] = useState<ImportRowErrors[]>([]);
  /** true if the service's response to the last upload was lost */
  const [isUnknown, setIsUnknown] = useState(false);
  const { importFieldsArticleAddress } = appConfig();

  async function upload(file: File | null) {
    // Nothing happens without a file, or while an earlier upload still runs, so one spreadsheet is
    // not sent on top of another.
    if (!file || isSending) return;
    // The file is not kept, so after this warning people choose a type and then the file again.
    // Returning here comes before `isSending` is set, which would otherwise stay true and block
    // the next try.
    if (!type) return void dispatch(addNotificationWarning(t('vyx.admin.ImportData.MessageAlert')));
    setIsSending(true);
    // The warning of an earlier upload must not be taken for one about this file.
    setIsUnknown(false);
    try {
      // The token is loaded anew for each upload. If that fails, the file is not sent and the
      // `catch` below deals with the error.
      const { result } = await dispatch(loadCustomerToken(customerId));
      const response = await dispatch(uploadImportFile(customerId, type, file, result.token ?? ''));
      // `Faults` maps over the rows, so anything but an array is replaced by an empty list, which
      // also takes away the table of the upload before.
      setFaults(Array.isArray(response.results) ? response.results : []);
    } catch (error) {
      logFailure(error);
      // Only this kind of error leaves open whether the import went through. Others are logged and
      // show no such warning.
      setIsUnknown(error instanceof UnknownImport);
    }
    // Reached after a failure as well, since the `catch` does not throw again; without it the
    // spinner would stay and the file input remain disabled.
    setIsSending(false);
  }
  // Each direct type has a value and a label for either `kind`, and this picks the pair for one
  // select. With three direct types the select gets four options: the leading one, labelled by
  // `none`, and one for each type.
  const optionsOf = (kind: 'template' | 'upload', none: string) => [
    { value: '', label: t(none) },
    ...DIRECT_TYPES.map(({ [kind]: { value, label } }) => ({ value, label: t(label) })),
  ];

  return (
    <div className="ImportData">
      {(isComing || isSending) && <Spinner fullscreen showWaitingMessages />}
      <ol>
        <Step text={t('vyx.admin.ImportData.ImportDataDescriptionGetDownload')}>
          <Select
            id="exportModel"
            size="medium"
            ariaLabel={t('vyx.admin.ImportData.ExportSelectModel')}
            options={optionsOf('template', 'vyx.admin.ImportData.ExportSelectModel')}
            value={template}
            onChange={({ target }) => {
              // Choosing a template downloads it at once, and the button beside the select repeats
              // that. The download takes the value from the event, because `template` still holds
              // the former choice until the next render.
              setTemplate(target.value);
              if (target.value) download(target.value, target.value);
            }}
          />
          <Button
            size="small"
            look="outlined"
            icon="download"
            disabled={!template || isComing}
            clickHandler={() => download(template, template)}
          >
            {t('vyx.admin.ImportData.downloadTemplate')}
          </Button>
        </Step>
        <Step text={t('vyx.admin.ImportData.ImportDataDescriptionAlterDatas')} />
        <Step text={t('vyx.admin.ImportData.ImportDataDescriptionUploadFile')} />
        <Step text={t('vyx.admin.ImportData.ImportDataDescriptionType')}>
          {importFieldsArticleAddress && (
            <MessageAlert>
              {t('vyx.admin.ImportData.checkFields')}{' '}
              <a href={importFieldsArticleAddress} target="_blank" rel="noopener noreferrer">
                {t('vyx.admin.ImportData.clickHere')}
              </a>
            </MessageAlert>
          )}
          <Select
            id="importModel"
            size="medium"
            ariaLabel={t('vyx.admin.ImportData.ImportSelectModel')}
            options={optionsOf('upload', 'vyx.admin.ImportData.ImportSelectModel')}
            value={type}
            onChange={({ target }) => setType(target.value)}
          />
          <div className="ImportData__file">
            <Button size="small" look="outlined" icon="folder-open">
              {t('vyx.admin.ImportData.BtnImport')}
            </Button>
            <FileInput
              extensions={EXTENSIONS}
              disabled={isSending}
              aria-label={t('vyx.admin.ImportData.BtnImport')}
              onChoose={upload}
            />
          </div>
        </Step>
      </ol>
      {isUnknown && (
        <MessageAlert type="warning" isTold isAnswer>
          {t('vyx.admin.ImportData.MayBeIn')}
        </MessageAlert>
      )}
      {faults.length > 0 && <Faults rows={faults} />}
    </div>
  );
}

/**
 * Steps that only explain something have no children, and then the box around them is left out.
 */
const Step = ({ text, children }: { text: string; children?: ReactNode }) => (
  <li>
    <p>{text}</p>
    {children && <div className="ImportData__step">{children}</div>}
  </li>
);

/**
 * The keys expect each `record_number` to occur once in the response, and each message once within
 * its row.
 */
function Faults({ rows }: { rows: ImportRowErrors[] }) {
  const t = useTranslate();
  return (
    <>
      <h2>{t('vyx.admin.ImportData.Results')}</h2>
      <table className="ImportDataErrors">
        <thead>
          <tr>
            <th>{t('vyx.admin.ImportData.HeaderColumn1')}</th>
            <th>{t('vyx.admin.ImportData.HeaderColumn2')}</th>
          </tr>
        </thead>
        <tbody>
          {rows.map(({ record_number, messages }) => (
            <tr key={record_number}>
              <td>{record_number}</td>
              <td>
                <ul>
                  {messages.map((message) => (
                    <li key={message}>{message}</li>
                  ))}
                </ul>
              </td>
            </tr>
          ))}
        </tbody>
      </table>
    </>
  );
}
