/*
 * Loads an environment's documents together with their categories, and lists them in groups.
 * Pressing a document shows a PDF in a preview on the page, while other files are opened by
 * address. The open preview is the component's own state; documents and categories live in the
 * store. When the connection is up, opening a document is also logged.
 */
import { useState } from 'react';
import { useParams } from 'react-router';
import { openUrl } from '~/core/addresses/addresses';
import { isOnline } from '~/core/device/platform';
import { loadCategories, selectCategories } from '~/core/environment/categories';
import {
  loadComplementaryMaterials,
  type ComplementaryMaterial as Material,
  selectComplementaryMaterials,
} from '~/core/environment/complementaryMaterials';
import { postDownloadLogAsync } from '~/core/files/downloadLogs';
import { hiddenFileAddress, isPdfAddress } from '~/core/files/fileAddresses';
import { NetworkError } from '~/core/http/apiError';
import { tellFailure } from '~/core/requests/failureMessages';
import { useLoad } from '~/core/requests/useLoad';
import { selectExpandedViewEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Panel } from '~/learner/layout/Panel';
import { EditorShortcut } from '~/shell/EditorShortcut';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Spinner } from '~/shell/ui/display/Spinner';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import './ComplementaryMaterial.css';
import { materialGroups } from './materialGroups';

const MATERIAL = 'MC';

/**
 * Both requests start at once, and the promise rejects as soon as one of them fails. The customer
 * is read from the store when the thunk runs, not when it is created.
 */
const loadMaterials =
  (competitionId: string): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    return Promise.all([
      dispatch(loadComplementaryMaterials(customerId, competitionId)),
      dispatch(loadCategories(customerId, MATERIAL)),
    ]);
  };

/** Lists the documents that an environment offers beside its tracks. */
export function ComplementaryMaterial() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const { customerId } = useAppSelector(selectIdentity);
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const hasWatermark = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_water_mark_material_complementary'),
  );
  const materials = useAppSelector(selectComplementaryMaterials);
  const categories = useAppSelector(selectCategories);
  const { status, error, loadAgain } = useLoad(
    'complementaryMaterials',
    loadMaterials(competitionId),
    competitionId,
  );
  // Undefined means that no preview is open. Closing it resets this value.
  const [preview, setPreview] = useState<{ media: string; fileName: string }>();

  function open({
    complementaryMaterialId,
    name,
    file,
    fileNameWithWaterMark,
    flPermitirDownload,
  }: Material) {
    // A document without a watermarked file falls back to the plain one, even if the setting is
    // on.
    const address = (hasWatermark && fileNameWithWaterMark) || file;
    // PDF viewers hide their buttons for downloading and printing if the address ends like this.
    const end = flPermitirDownload ? '' : '#toolbar=0';
    // The check sees the address before the ending is added. PDFs are handled before the
    // connection is tested, so their preview opens offline too. Other files need the network:
    // offline, the learner gets a message and the function ends here, without a log entry.
    if (isPdfAddress(address)) setPreview({ media: address + end, fileName: name });
    else if (!isOnline()) return void dispatch(tellFailure(new NetworkError(), 'vyx.ui.networkneeded'));
    else openUrl(hiddenFileAddress(customerId, complementaryMaterialId, MATERIAL) + end);
    // Tested again because a PDF can get this far offline. A failed log entry goes to the console
    // and doesn't disturb the document that was just opened.
    if (isOnline())
      dispatch(postDownloadLogAsync(customerId, MATERIAL, complementaryMaterialId)).catch(console.error);
  }

  // The order of the checks matters. A spinner replaces the list during loading, so an empty store
  // is not reported as "no documents" too early.
  function list() {
    if (status === 'loading') return <Spinner />;
    // Failure is considered just for an empty list: documents already in the store stay visible
    // even if loading has failed.
    if (materials.length === 0) {
      return status === 'failed' ? (
        <RetryMessage text={t('vyx.matco.notloaded')} error={error} onRetry={loadAgain} />
      ) : (
        <EmptyState icon="book" text={t('vyx.matco.empty')} />
      );
    }
    // A group without a category has no heading, and its buttons get a class of their own. Its key
    // is the empty string, so there can be one such group at most if keys are to stay unique.
    return materialGroups(materials, categories).map(({ category, materials: ofGroup }) => (
      <section key={category?.categoryId ?? ''} className="ComplementaryMaterial__group">
        {category && <h2>{category.name}</h2>}
        {ofGroup.map((material) => (
          <button
            key={material.complementaryMaterialId}
            type="button"
            className={classNames(
              'ComplementaryMaterialItem text-noselect pointer text-semibold',
              !category && 'NotCategorized',
            )}
            onClick={() => open(material)}
          >
            <Icon name="file" />
            {material.name}
          </button>
        ))}
      </section>
    ));
  }

  return (
    <div className={classNames('ComplementaryMaterial', isExpanded && 'ComplementaryMaterial--expandedView')}>
      <EditorShortcut place="materials" facts={{ competitionId }} />
      <Panel>
        <header className="ComplementaryMaterial__header">
          <h1 className="ComplementaryMaterial__header__title">{t('vyx.matco.title')}</h1>
        </header>
        <div className="ComplementaryMaterial__body">
          <div className="ComplementaryMaterial__body__items">{list()}</div>
        </div>
      </Panel>
      {preview && <PreviewMedia {...preview} onClick={() => setPreview(undefined)} />}
    </div>
  );
}
