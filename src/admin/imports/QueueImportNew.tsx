/*
 * Offers a dialog that moves through three views: a form for type and file, a progress bar during
 * the upload, and a confirmation that leads to the queue. The views follow from `share` and
 * `isSent`. `start` hands the type and file to `sendImport`, which reports progress through
 * `setShare`, and then calls `follow`. A failure leads back to the form with both choices kept, so
 * that people can press start again.
 */
import { useState } from 'react';
import { appConfig } from '~/core/config';
import { isAccepted } from '~/core/files/uploadLimits';
import { logFailure } from '~/core/log';
import { tellFailure } from '~/core/requests/failureMessages';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { Select } from '~/shell/ui/inputs/Select';
import { FileUploaderSimple } from '../kit/fields/FileUploaderSimple';
import { WorkDialog } from '../kit/host/WorkDialog';
import { sendImport } from './importQueue';
import { importTypeOf, selectImportTypes } from './importTypes';
import './QueueImportNew.css';
import { TemplateDownload } from './TemplateDownload';

const EXTENSIONS = ['xlsx'];

interface QueueImportNewProps {
  /** import type that is chosen at first; with `isTypeFixed`, people can't choose another one */
  initialType?: string;
  /**
   * Needs an `initialType` when true: the list is then disabled, so an empty first value could not
   * be replaced and the upload could not start.
   */
  isTypeFixed: boolean;
  /** loads the queue now and for a while; called after the upload, perhaps when the dialog is closed */
  follow: () => void;
  onClose: () => void;
}

/** Offers the template of an import type, and uploads the filled spreadsheet. */
export function QueueImportNew({ initialType, isTypeFixed, follow, onClose }: QueueImportNewProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const types = useAppSelector(selectImportTypes);
  // An empty value stands for no choice: `importTypeOf('')` finds nothing, which hides the file
  // field and disables the start button.
  const [value, setValue] = useState(initialType ?? '');
  // Kept when the type changes, and also after a failed upload.
  const [file, setFile] = useState<File | null>(null);
  /** uploaded part of the file, from 0 to 1 */
  const [share, setShare] = useState<number>();
  const [isSent, setIsSent] = useState(false);
  // Searches the complete list rather than `types`, so an `initialType` that the settings leave
  // out is still found.
  const type = importTypeOf(value);
  // `share` is undefined both before and after an upload; `isSent` tells the two apart.
  const isForm = share === undefined && !isSent;
  const isWrongFile = file !== null && !isAccepted(file.name, EXTENSIONS);

  async function start() {
    if (!type || !file) return;
    // Zero replaces the form with the progress bar before the first report arrives, so the start
    // button can't be pressed twice.
    setShare(0);
    try {
      await dispatch(sendImport(type.value, file, setShare));
      setIsSent(true);
      follow();
    } catch (error) {
      logFailure(error);
      // The form stays hidden until this is done, because `share` is reset only afterwards.
      await dispatch(tellFailure(error, 'vyx.admin.ImportData.NotSent'));
    }
    setShare(undefined);
  }

  // With an `initialType`, the empty entry and the other types are left out, so the list holds one
  // entry at most.
  const options = [
    ...(initialType ? [] : [{ value: '', label: t('vyx.admin.ImportData.ImportSelectModel') }]),
    ...types
      .filter((one) => !initialType || one.value === initialType)
      .map((one) => ({ value: one.value, label: t(one.label) })),
  ];
  // The key on `TemplateDownload` gives each type a fresh instance, so an open question or a
  // spinner of the former type doesn't carry over. The file field ignores an empty choice and
  // keeps the former file. A share of 0.426 is shown as 43%.
  return (
    <WorkDialog
      title={t('vyx.admin.ImportData.newImport')}
      medium
      hasChanges={isForm && file !== null}
      onClose={onClose}
    >
      {isSent && (
        <FriendlyWarningMessage
          title={t('vyx.admin.ImportData.requestCompleted')}
          description={t('vyx.admin.ImportData.followProgress')}
          actionButton={{
            label: t('vyx.admin.ImportData.follow'),
            // The period that began after the upload may be over by now, so loading starts anew
            // before the dialog closes.
            onClick() {
              follow();
              onClose();
            },
          }}
        />
      )}
      {share !== undefined && type && (
        <div className="QueueImportNew" role="status">
          <p>
            {t('vyx.admin.ImportData.downProgress1')} {t(type.label)}{' '}
            {t('vyx.admin.ImportData.downProgress2')} ({Math.round(100 * share)}%)
          </p>
          <ProgressBar percent={`${Math.round(100 * share)}%`} />
        </div>
      )}
      {isForm && (
        <div className="QueueImportNew">
          <div className="QueueImportNew__type">
            <Select
              id="importModel"
              size="medium"
              label={t('vyx.admin.ImportData.importType')}
              options={options}
              value={value}
              disabled={isTypeFixed}
              onChange={({ target }) => setValue(target.value)}
            />
            <TemplateDownload key={value} type={type} />
          </div>
          {type && (
            <>
              <ImportNotices limit={type.limit} />
              <FileUploaderSimple
                id="importFile"
                label={t('vyx.admin.ImportData.clickToChoose')}
                extensions={EXTENSIONS}
                file={file}
                onChange={(chosen) => chosen && setFile(chosen)}
                meta={{ touched: true, error: isWrongFile && t('vyx.admin.ImportData.OnlySheets') }}
              />
            </>
          )}
          <Button disabled={!type || !file || isWrongFile} clickHandler={start}>
            {t('vyx.admin.ImportData.startImport')}
          </Button>
        </div>
      )}
    </WorkDialog>
  );
}

/**
 * The second warning depends on the type: attribute values, for example, have no `limit` and don't
 * get it.
 */
function ImportNotices({ limit }: { limit?: string }) {
  const t = useTranslate();
  const { importFieldsArticleAddress } = appConfig();
  const caution = <b>{t('vyx.admin.ImportData.Caution')}</b>;
  return (
    <>
      {importFieldsArticleAddress && (
        <MessageAlert>
          {t('vyx.admin.ImportData.checkFields')}{' '}
          <a
            className="text-bold"
            href={importFieldsArticleAddress}
            target="_blank"
            rel="noopener noreferrer"
          >
            {t('vyx.admin.ImportData.clickHere')}
          </a>
        </MessageAlert>
      )}
      <MessageAlert type="warning">
        {caution} {t('vyx.admin.ImportData.CautionUserId')}
      </MessageAlert>
      {limit && (
        <MessageAlert type="warning">
          {caution} {t(limit)}
        </MessageAlert>
      )}
    </>
  );
}
