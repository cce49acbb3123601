import { Suspense } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { activityTypeLabel, isActivityType } from '~/data/activityTypeTable';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { NoRecord } from '../kit/editors/NoRecord';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { textOf } from '../kit/texts';
import { ActivityFormChoose } from './ActivityFormChoose';
import { ACTIVITY_EDITORS } from './activityEditors';

/** Asks for the type of a new activity; each type has its own editor. */
export default function ActivityForm() {
  const t = useTranslate();
  const { isNothingChosen, isNew, address } = useEditorAddress('activityId');
  const type = address.activityTypeId ?? '';
  const Editor = isActivityType(type) ? ACTIVITY_EDITORS[type] : undefined;

  function renderContent() {
    if (isNothingChosen) return <NoRecord />;
    if (Editor) return <Editor key={type} />;
    // The address may ask for a new activity of a type that people can't create here. Let them choose another
    // type then.
    if (isNew) return <ActivityFormChoose />;
    return (
      <MessageAlert type="danger">
        {t('vyx.admin.ActivityForm.MessageAlertDanger')} {textOf(t, activityTypeLabel(type))}
      </MessageAlert>
    );
  }
  return (
    <div className="ActivityForm">
      <Suspense fallback={<Spinner />}>{renderContent()}</Suspense>
    </div>
  );
}
