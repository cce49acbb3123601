/*
 * Offers the materials of other environments in a dialog and copies the chosen ones into the given
 * environment. Two lists from the store, all materials and those of this environment, are reduced
 * to the rows that can still be picked. `cloneMaterials` reports each finished copy back, which
 * takes its original out of the rows, and `onDone` runs at the end whether the copying succeeded
 * or not.
 */
import { useMemo, useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { PickRecords } from '../kit/list/PickRecords';
import { useScreenLoad } from '../kit/useScreenLoads';
import { type AnyMaterial, cloneMaterials, loadComplementaryMaterialsAll } from './materials';

interface AddExistingMaterialProps {
  /** the environment that receives the copies */
  competitionId: string;
  onClickOutside: () => void;
  /** called after copying, also if some copies failed */
  onDone: () => void;
}

/** Copies materials of other environments into this one. */
export function ComplementaryMaterialsButtonsAddExisting(props: AddExistingMaterialProps) {
  const { competitionId, onClickOutside, onDone } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const loading = useScreenLoad('complementaryMaterialsAll', loadComplementaryMaterialsAll(customerId));
  const all = useAppSelector((state) => selectResults(state, 'complementaryMaterialsAll'));
  const own = useAppSelector((state) => selectResults(state, 'complementaryMaterials__inEditor'));
  // Copies have new ids, so the copied originals are noted here. After a partial failure only the remaining
  // ones are offered.
  const [copied, setCopied] = useState<AnyMaterial[]>([]);
  // `all` contains this environment's materials too, so they are taken out by id. With 1, 2 and 3
  // in `all`, 2 in `own` and 1 copied, only 3 is offered. The two lists spell the id differently
  // because `all` is loaded without camelized keys.
  const others = useMemo(() => {
    const ids = new Set(own.map(({ complementaryMaterialId }) => complementaryMaterialId));
    for (const { complementary_material_id } of copied) ids.add(complementary_material_id);
    return all.filter(({ complementary_material_id }) => !ids.has(complementary_material_id));
  }, [all, own, copied]);
  // Builds on the previous state, since the copies of one pick all report to the same callback.
  // With `copied` from the render in which the pick began, a later report would overwrite an
  // earlier one.
  const noteCopied = (material: AnyMaterial) => setCopied((before) => [...before, material]);
  const text = (key: string) => t(`vyx.admin.ComplementaryMaterialsButtonsAddExisting.${key}`);

  return (
    <PickRecords
      {...loading}
      block="ComplementaryMaterialsButtonsAddExisting"
      title={text('TitleAddExisting')}
      placeholder={text('PlaceholderSearchForId')}
      action={text('BtnAddComplementaryMaterial')}
      rows={others}
      id="complementary_material_id"
      name="name"
      columns={{ competition_id: { label: '#' }, name: { label: text('Name') } }}
      searched={['name']}
      onPick={(chosen) => dispatch(cloneMaterials(chosen, competitionId, noteCopied)).finally(onDone)}
      onClose={onClickOutside}
    />
  );
}
