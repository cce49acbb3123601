/*
 * Connects a short form of language checkboxes to the record editor. The values come from the
 * store through `readLanguages` and go back through `saveLanguages`, so the checkbox names must be
 * the keys which those two use.
 */
import { selectEntity } from '~/core/store/entities';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { recordEditor } from '../kit/editors/recordEditor';
import { useFormActions } from '../kit/form/formActions';
import { loadEditedLanguages, readLanguages, saveLanguages } from './languages';

/**
 * The notice and the locked checkbox form one element, so they keep their place together above the
 * real fields.
 */
function NativeLanguage() {
  const t = useTranslate();
  return (
    <>
      <div className="FormEngine__Field">
        <MessageAlert type="info">{t('vyx.admin.language.moreOptions')}</MessageAlert>
      </div>
      <Checkbox
        name="language_pt_br"
        customClass="FormEngine__Field"
        label={t('vyx.admin.language.pt')}
        help={t('vyx.admin.language.nativeLanguage')}
        checked
        disabled
      />
    </>
  );
}

/**
 * The form sets `hasOwnButtons`, so this row supplies the button that saves. `useFormActions` ties
 * `confirm` to the form around it.
 */
function SaveButton() {
  const t = useTranslate();
  const { confirm } = useFormActions();
  return (
    <div className="FormEngine__Field">
      <Button clickHandler={confirm}>{t('vyx.admin.language.saveBtn')}</Button>
    </div>
  );
}

/** The editor for the languages in which the company offers the platform. */
export default recordEditor({
  form: 'languageList',
  entity: 'languages__inEditor',
  load: (customerId) => loadEditedLanguages(customerId),
  find: (state) => selectEntity(state, 'languages__inEditor'),
  path: 'languages',
  // Ignores the record that `find` returned and reads the state instead.
  read: (_, state) => readLanguages(state),
  start: {},
  hasOwnButtons: true,
  elements: [
    { component: NativeLanguage },
    { type: 'Checkbox', name: 'language_en_us', label: 'vyx.admin.language.en' },
    { type: 'Checkbox', name: 'language_es_es', label: 'vyx.admin.language.es' },
    { component: SaveButton },
  ],
  store: (_, values, { customerId }) => saveLanguages(customerId, values),
});
