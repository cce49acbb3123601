import { useFormState, useWatch } from 'react-hook-form';
import { Link, useLocation } from 'react-router';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { useEditorAddress } from '../../kit/editors/useEditorAddress';
import { inBox } from '../../kit/form/elements';
import { requiredValidator } from '../../kit/form/requiredValidator';
import { selectRelationships } from '../activities';
import type { ActivityElement, ActivityValues } from '../activityValues';

/**
 * Links to the fields for the module's rules, if people have added the activity to a module while this form
 * was open.
 */
function ToRules({ activityId }: { activityId?: number }) {
  const t = useTranslate();
  const { pathname } = useLocation();
  const { address } = useEditorAddress();
  const module = useAppSelector((state) => selectRelationships(state, activityId))[0];
  if (!module) return null;
  const { competitionId, trackId, roundId } = module;
  const { activityTypeId = '' } = address;
  const to = editorQuery('activity/edit', { competitionId, trackId, roundId, activityId, activityTypeId });
  return (
    <Link replace className="text-bold" to={pathname + to}>
      {t('vyx.admin.ActivityForm.ToModuleRules')}
    </Link>
  );
}

/** The usual error for an empty required field. */
const NOTHING_ENTERED = requiredValidator('');

interface ModuleFields {
  /** translation key of the text shown while the activity is in no module */
  warning: string;
  /** style class of the element around the fields and messages */
  block: string;
  /** style class of the inner element, which contains the fields without the messages */
  details: string;
  fields: ActivityElement[];
}

/** Fields for the rules of the module that holds only this activity. */
export function moduleFields({ warning, block, details, fields }: ModuleFields): ActivityElement[] {
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  function NoModule() {
    const t = useTranslate();
    const id: ActivityValues['activity_id'] = useWatch({ name: 'activity_id' });
    return (
      <div className="FormEngine__Field">
        <MessageAlert type="warning">
          {t(warning)} <ToRules activityId={id} />
        </MessageAlert>
      </div>
    );
  }
  // biome-ignore lint/correctness/noComponentHookFactories: the same
  function Missing() {
    const t = useTranslate();
    const { errors, submitCount } = useFormState<ActivityValues>();
    const isMissing = fields.some(
      (field) => 'name' in field && errors[field.name as keyof ActivityValues]?.message === NOTHING_ENTERED,
    );
    if (!submitCount || !isMissing) return null;
    return (
      <div className="FormEngine__Field">
        <MessageAlert type="danger">{t('vyx.admin.ActivityForm.RulesIncomplete')}</MessageAlert>
      </div>
    );
  }
  return inBox<ActivityElement>(block, [
    { tab: 'basic', component: NoModule, prerequisites: [{ field: 'module_id', value: undefined }] },
    ...inBox(details, fields).map((field) => ({
      ...field,
      prerequisites: [{ field: 'module_id' as const }],
    })),
    { tab: 'basic', component: Missing },
  ]);
}
