/*
 * Downloads the spreadsheet of an import type, either at once or after a question about the data
 * it shall contain. `useTemplate` holds the loading state and does the request and the saving;
 * `TemplateDownload` connects both to whichever button is in view. For a type with a `scope`,
 * `TemplateScope` gathers the choices and hands them back through `onDownload`.
 */
import { useState } from 'react';
import { exportFileName } from '~/core/files/exportFileName';
import { saveFile } from '~/core/files/saveFile';
import { loadImportModel } from '~/core/jobs/imports';
import { logFailure } from '~/core/log';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import type { Within } from '../kit/choices/choices';
import { RecordSelect } from '../kit/choices/RecordSelect';
import type { QueueImportType } from './importTypes';

/**
 * Downloads the spreadsheet that people fill in for an import. If an environment is given, the spreadsheet
 * already contains its data.
 */
export function useTemplate() {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const [isComing, setIsComing] = useState(false);
  async function download(model: string, name: string, { competitionId, trackId, roundId }: Within = {}) {
    setIsComing(true);
    // Turns a null choice into undefined, so that a cleared field and one that was never filled
    // reach the request alike.
    const scope = {
      competitionId: competitionId ?? undefined,
      trackId: trackId ?? undefined,
      roundId: roundId ?? undefined,
    };
    // The second handler logs a failed load and lets the wait end normally, so the spinner goes
    // away.
    await dispatch(loadImportModel(customerId, model, scope)).then(
      (file) => saveFile(file, exportFileName(customerId, name)),
      logFailure,
    );
    setIsComing(false);
  }
  return { isComing, download };
}

interface TemplateButtonProps {
  isComing: boolean;
  disabled?: boolean;
  onPress: () => void;
}

function TemplateButton({ isComing, disabled, onPress }: TemplateButtonProps) {
  const t = useTranslate();
  // Taking the button away during the download keeps people from starting a second one with it.
  if (isComing) return <Spinner />;
  return (
    <Button size="small" look="outlined" icon="download" disabled={disabled} clickHandler={onPress}>
      {t('vyx.admin.ImportData.downloadTemplate')}
    </Button>
  );
}

/**
 * Downloads the spreadsheet for an import type. For some types, people first choose the environment, track or
 * module whose data the spreadsheet shall contain.
 */
export function TemplateDownload({ type }: { type?: QueueImportType }) {
  // This state lives outside the question, so closing the question during a download moves the
  // spinner to the outer button.
  const { isComing, download } = useTemplate();
  const [isAsking, setIsAsking] = useState(false);
  return (
    <>
      <TemplateButton
        isComing={isComing && !isAsking}
        disabled={!type}
        onPress={() => {
          // `answers` has the scope `round` and opens the question; `users` has none and is
          // downloaded at once, with `user` as the model and `users` for the file name.
          if (type?.scope) setIsAsking(true);
          else if (type) download(type.model, type.value);
        }}
      />
      {isAsking && type && (
        <TemplateScope
          type={type}
          isComing={isComing}
          onDownload={(scope) => download(type.model, type.value, scope)}
          onClose={() => setIsAsking(false)}
        />
      )}
    </>
  );
}

interface TemplateScopeProps {
  type: QueueImportType;
  isComing: boolean;
  onDownload: (scope: Within) => void;
  onClose: () => void;
}

function TemplateScope({ type, isComing, onDownload, onClose }: TemplateScopeProps) {
  const t = useTranslate();
  // Unticking the box hides the fields but keeps `scope`: the button then passes on an empty
  // object, and a new tick brings the choices back.
  const [isScoped, setIsScoped] = useState(false);
  // Each choice replaces the whole object and drops the levels below it: after competition A with
  // track B, a change to competition C leaves only C. Otherwise a track of the former competition
  // could stay in the request.
  const [scope, setScope] = useState<Within>({});
  const { competitionId, trackId, roundId } = scope;
  // With the box ticked, the download needs at least a competition. The round field appears only
  // for types with the scope `round`, once a track is chosen.
  return (
    <Modal title={t('vyx.admin.ImportData.downloadFilters')} small onClickOutside={onClose}>
      <div className="QueueImportNew">
        <MessageAlert>{t('vyx.admin.ImportData.filterWarning')}</MessageAlert>
        <Checkbox
          id="includeFilters"
          label={t('vyx.admin.ImportData.includeFilters')}
          checked={isScoped}
          onChange={() => setIsScoped(!isScoped)}
        />
        {isScoped && (
          <>
            <RecordSelect
              of="competitionId"
              value={competitionId}
              onChange={(value) => setScope({ competitionId: value })}
            />
            <RecordSelect
              of="trackId"
              within={{ competitionId }}
              value={trackId}
              onChange={(value) => setScope({ competitionId, trackId: value })}
            />
            {type.scope === 'round' && trackId && (
              <RecordSelect
                of="roundId"
                within={{ competitionId, trackId }}
                value={roundId}
                onChange={(value) => setScope({ competitionId, trackId, roundId: value })}
              />
            )}
          </>
        )}
        <TemplateButton
          isComing={isComing}
          disabled={isScoped && !competitionId}
          onPress={() => onDownload(isScoped ? scope : {})}
        />
      </div>
    </Modal>
  );
}
