/*
 * Builds the forms for two types of task that are answered with a file. Both come from `fileTask`
 * and differ only in their type and in whether `automatic` starts ticked. `AcceptedKinds` is the
 * one hand-written input: it keeps the ids of the ticked file types as a list in the form's
 * `accepted_exts`.
 */
import { xor } from 'es-toolkit';
import { useController } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS, type FileTypeCategory } from '~/data/fileExtensions';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { hintBehind } from '../commonElements';

/**
 * Worked out once at load, in the order of `FILE_EXTENSIONS`. The flag's odd spelling is the
 * property's real name, so it must match there.
 */
const KINDS = Object.values<FileTypeCategory>(FILE_EXTENSIONS).filter((kind) => kind.isAcitivityUpload);

/** The file types that learners may upload; any type if none is ticked. */
function AcceptedKinds() {
  const t = useTranslate();
  const { field } = useController<ActivityValues, 'accepted_exts'>({ name: 'accepted_exts' });
  // A task without a stored choice shows no box ticked, and `xor` below still gets a list.
  const accepted = field.value ?? [];
  // `xor` with a single id works as a toggle: with 'a' and 'b' accepted, clicking 'b' leaves 'a',
  // and clicking 'c' gives 'a', 'b', 'c'.
  return (
    <fieldset className="ActivityFormModeratedUploadExtensions FormEngine__FieldArray">
      <legend>{t('vyx.admin.ActivityFormModeratedUpload.ActivityFormModeratedUploadExtensionsType')}</legend>
      {KINDS.map(({ id, label = '', extensions }) => (
        <Checkbox
          key={id}
          id={`accepted_exts_${id}`}
          label={`${t(label)} (${extensions.join(',')})`}
          checked={accepted.includes(id)}
          onChange={() => field.onChange(xor(accepted, [id]))}
        />
      ))}
      <p className="text-sm">{t('vyx.admin.ActivityFormModeratedUpload.AnyFile')}</p>
    </fieldset>
  );
}

/**
 * A task that learners answer with a file. New tasks of both types are sent as `uploadAguarda`: the service
 * then sets the type itself.
 */
const fileTask = (type: 'uploadPontuacao' | 'uploadAguarda') =>
  activityEditor({
    type,
    newAs: 'uploadAguarda',
    compressesPicture: true,
    alwaysReopens: true,
    basic: [
      {
        tab: 'basic',
        type: 'Checkbox',
        name: 'automatic',
        label: 'vyx.admin.ActivityFormModeratedUpload.Automatic',
        help: 'vyx.admin.ActivityFormModeratedUpload.AutomaticHelp',
      },
      {
        tab: 'basic',
        component: AcceptedKinds,
        names: {
          accepted_exts: 'vyx.admin.ActivityFormModeratedUpload.ActivityFormModeratedUploadExtensionsType',
        },
      },
      {
        tab: 'basic',
        type: 'Select',
        name: 'display_type_id',
        label: 'vyx.admin.ActivityFormModeratedUpload.DisplayTypeId',
        options: [
          { value: 'total', label: 'vyx.admin.ActivityFormModeratedUpload.AutomaticTotal' },
          { value: 'parcial', label: 'vyx.admin.ActivityFormModeratedUpload.DisplayTypeIdParcial' },
          { value: 'restrita', label: 'vyx.admin.ActivityFormModeratedUpload.AutomaticRestrict' },
        ],
        required: true,
        gridSize: 50,
      },
    ],
    advanced: hintBehind('enable_hint'),
    start: { statement: '', hint: '', automatic: type === 'uploadPontuacao', display_type_id: 'total' },
    // Gives activities stored without a display type the same value that new ones start with, so
    // the required select is not left empty.
    read: (activity) => ({ ...activity, display_type_id: activity.display_type_id ?? 'total' }),
  });

/**
 * `automatic` starts ticked for this type and unticked for the next.
 */
export const FileTask = fileTask('uploadPontuacao');
export const CorrectedFileTask = fileTask('uploadAguarda');
