/*
 * Shows the materials of one environment, with a button that opens the dialog for copying
 * materials from others. `LIST` holds the fixed part of the configuration, and the component adds
 * the filter that fits the place where it is shown. The chosen environment comes back in the
 * list's filters and decides what is loaded, whether the button works and where copies go.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { ComplementaryMaterialsButtonsAddExisting } from './ComplementaryMaterialsButtonsAddExisting';
import { type ListedMaterial, loadEditedMaterials } from './materials';

const LIST: RecordList<'complementaryMaterials__inEditor', ListedMaterial> = {
  label: 'vyx.admin.ComplementaryMaterialList.ComplementaryMaterial',
  plural: 'vyx.admin.editorNavBar.ComplementaryMaterialsAll',
  command: 'matcomp/all',
  testId: 'ComplementaryMaterialList',
  entity: 'complementaryMaterials__inEditor',
  // Without an environment there is no address to load from, so no load is given.
  load: (customerId, { competitionId }) =>
    competitionId ? loadEditedMaterials(customerId, competitionId) : undefined,
  reload: ['complementaryMaterials'],
  read: (material) => material,
  id: 'complementaryMaterialId',
  name: 'name',
  columns: {
    name: { label: 'vyx.admin.ComplementaryMaterialList.Name' },
    sendDate: { label: 'vyx.admin.ComplementaryMaterialList.SentOn', date: 'day' },
  },
  required: ['competitionId'],
  add: { command: 'matcomp/add' },
  edit: {
    command: 'matcomp/edit',
    params: { complementaryMaterialId: 'complementaryMaterialId' },
  },
  remove: {
    question: 'vyx.admin.ComplementaryMaterialList.MessageAlert',
    // The same path under which the editor finds a material, followed by its id.
    pathOf: (id) => `complementarymaterials/${id}`,
  },
};

/**
 * The materials of an environment. Inside the environment's own editor (`isInside`) no other environment can
 * be chosen.
 */
export function MaterialList({ isInside }: { isInside?: boolean }) {
  const t = useTranslate();
  const [isAdding, setIsAdding] = useState(false);
  // The filter is only left out inside the editor; `competitionId` stays required there, so it
  // still has to come from elsewhere.
  const list = useRecordList({ ...LIST, narrowedBy: isInside ? [] : ['competitionId'] });
  const { competitionId } = list.filters;
  // The dialog needs an environment as well as `isAdding`, so it goes away when the filter is
  // cleared. `onDone` just loads the list again; closing happens through `onClickOutside`, which
  // lets the dialog stay open for materials that failed.
  return (
    <>
      <EditorDefaultList<ListedMaterial>
        {...list}
        buttons={
          <Button size="small" icon="plus" disabled={!competitionId} clickHandler={() => setIsAdding(true)}>
            {t('vyx.admin.ComplementaryMaterialList.ExistingMaterial')}
          </Button>
        }
      />
      {isAdding && competitionId && (
        <ComplementaryMaterialsButtonsAddExisting
          competitionId={competitionId}
          onClickOutside={() => setIsAdding(false)}
          onDone={list.loadAgain}
        />
      )}
    </>
  );
}

/**
 * Takes no props, so whoever renders it gets the list without a choice of environment.
 */
export const MaterialsOfEnvironment = () => <MaterialList isInside />;
