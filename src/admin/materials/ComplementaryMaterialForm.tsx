/*
 * Configures the editor of a material: its name, its file, an optional category and whether it may
 * be downloaded. Categories can be created and deleted beside the field that chooses one, so the
 * options come from the store and follow it as it changes. The folder for the file follows the
 * environment in the form. On the way in, a category that is gone is cleared; on the way out, a
 * label is made from the name.
 */
import { useMemo } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { PT_BR } from '~/core/translation/languages';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { NamedPart } from '~/shell/ui/display/PartName';
import { AddOrRemove } from '../kit/choices/AddOrRemove';
import { recordEditor } from '../kit/editors/recordEditor';
import { useFormActions } from '../kit/form/formActions';
import { cellProps } from '../kit/form/formCells';
import { askAbout } from '../kit/list/askAbout';
import { addCategory, loadEditedCategories, removeCategory, selectCategorizedItems } from './categories';
import { type EditedMaterial, loadEditedMaterials } from './materials';

const { presentation, audios, spreadsheet, text, videos, compressedFile, imagesWithGif } = FILE_EXTENSIONS;
/**
 * Joins the extensions of the seven groups into the single flat list that the file field takes.
 */
const EXTENSIONS = [presentation, audios, spreadsheet, text, videos, compressedFile, imagesWithGif].flatMap(
  ({ extensions }) => extensions,
);

/** Each environment has a folder of its own for the files of its materials. */
function useFolder() {
  // Read from the form and not from the address, which may name another environment than the one
  // the material belongs to. For a material of environment 201 the path ends in `competition201`.
  const competitionId = useWatch<EditedMaterial, 'competition_id'>({ name: 'competition_id' });
  return useMemo(() => ({ path: `materialcomplementar/competition${competitionId}` }), [competitionId]);
}

/**
 * Gives the category field its options, which replace the empty list in its definition. The first
 * one, with the value 0, stands for no choice.
 */
function useCategories() {
  const t = useTranslate();
  const categories = useAppSelector(selectCategorizedItems);
  return useMemo(
    () => ({
      options: [
        { value: 0, label: t('vyx.admin.all.Select') },
        ...categories.map(({ categoryId, name }) => ({ value: categoryId, label: name })),
      ],
    }),
    [t, categories],
  );
}

const cell = cellProps(40);
/**
 * Aligns the buttons with the lower end of their row, while the other styles of the cell are kept.
 */
const BESIDE_SELECT = { ...cell, style: { ...cell.style, alignSelf: 'flex-end' } };

/** Creates a category, or deletes the chosen one, which other materials may use too. */
function CategoryButtons() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { setValue } = useFormContext<EditedMaterial>();
  const { noteStored } = useFormActions();
  const chosenId = useWatch<EditedMaterial, 'category_id'>({ name: 'category_id' });
  // Undefined while nothing is chosen, and also when the chosen id is no longer among the
  // categories. The button for removal then gets no handler.
  const chosen = useAppSelector(selectCategorizedItems).find(({ categoryId }) =>
    sameId(categoryId, chosenId),
  );

  async function add(name: string) {
    // `addCategory` resolves after the categories have been loaded again, so the new one can
    // already be an option when its id is put into the field. Without an id in the response the
    // field keeps its value.
    const created = await dispatch(addCategory(name));
    if (created?.category_id) setValue('category_id', created.category_id);
  }
  function askToRemove() {
    if (!chosen) return;
    const { categoryId, name } = chosen;
    // Handed to the question as a callback, so nothing is deleted here yet. The form notes the
    // empty category after the deletion has succeeded; if it fails, the failure is logged and the
    // choice stays. `logFailure` is the second argument of `then`, so it does not catch errors of
    // `noteStored`.
    const remove = () =>
      dispatch(removeCategory(categoryId)).then(() => noteStored({ category_id: null }), logFailure);
    dispatch(askAbout('vyx.admin.ComplementaryMaterialForm.MessageAlertRemove', { count: 1, name }, remove));
  }
  return (
    <div {...BESIDE_SELECT}>
      <NamedPart name={t('vyx.admin.ComplementaryMaterialForm.Category')}>
        <AddOrRemove
          newName={t('vyx.admin.ComplementaryMaterialForm.NewItem')}
          onAdd={add}
          onRemove={chosen && askToRemove}
        />
      </NamedPart>
    </div>
  );
}

/** A material is a file that an environment offers beside its tracks. */
export default recordEditor<'complementaryMaterial', EditedMaterial>({
  form: 'editorComplementaryMaterialForm',
  entity: 'complementaryMaterial',
  param: 'complementaryMaterialId',
  path: 'complementarymaterials',
  id: 'complementary_material_id',
  within: 'competitionId',
  findNew: {
    by: 'name',
    // Looks in the environment that the material itself names, which is where a new one is stored.
    list: (customerId, { competition_id }) => loadEditedMaterials(customerId, competition_id),
  },
  needs: [{ entity: 'categories__inEditor', load: (customerId) => loadEditedCategories(customerId) }],
  // Relies on the categories loaded under `needs`: if they were missing from the state, a valid
  // category would be cleared too. With categories 1 and 2 in the state, a material of category 5
  // is read with `category_id: null`, and one of category 2 stays as it is.
  read(material, state) {
    const isOf = ({ categoryId }: { categoryId: number }) => sameId(categoryId, material.category_id);
    // The material's category may have been deleted.
    return selectCategorizedItems(state).some(isOf) ? material : { ...material, category_id: null };
  },
  // The address gives the id as text, while the record holds a number.
  start: ({ competitionId }) => ({ competition_id: Number(competitionId) }),
  elements: [
    {
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.ComplementaryMaterialForm.Name',
      placeholder: 'vyx.admin.ComplementaryMaterialForm.PlaceholderName',
      required: true,
    },
    {
      type: 'InputMediaLibrary',
      name: 'file',
      label: 'vyx.admin.ComplementaryMaterialForm.File',
      placeholder: 'vyx.admin.ComplementaryMaterialForm.UrlFile',
      path: '',
      called: 'complementaryMaterial',
      extensions: EXTENSIONS,
      useProps: useFolder,
      required: true,
    },
    {
      type: 'SelectDynamic',
      name: 'category_id',
      label: 'vyx.admin.ComplementaryMaterialForm.Category',
      options: [],
      useProps: useCategories,
      gridSize: 60,
    },
    { component: CategoryButtons },
    {
      type: 'Checkbox',
      name: 'fl_permitir_download',
      label: 'vyx.admin.ComplementaryMaterialForm.AllowDownload',
    },
  ],
  // The label is built anew for each save, so it follows a changed name.
  send: (material) => ({
    ...material,
    label: { languages: [{ language_id: PT_BR, text: material.name }] },
  }),
  reload: ['complementaryMaterials'],
});
