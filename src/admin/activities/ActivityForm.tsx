import { Suspense } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { activityTypeLabel, isActivityType } from '~/data/activityTypeTable';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { Spinner } from '~/shell/ui/Spinner';
import { NoRecord } from '../editors/NoRecord';
import { useEditorAddress } from '../editors/useEditorAddress';
import { textOf } from '../texts';
import { ActivityFormChoose } from './ActivityFormChoose';
import { ACTIVITY_EDITORS } from './activityEditors';

/** A new activity begins with its type; each type has an editor of its own. */
export default function ActivityForm() {
  const t = useTranslate();
  const { isNothingChosen, isNew, address } = useEditorAddress('activityId');
  const type = address.activityTypeId ?? '';
  const Editor = isActivityType(type) ? ACTIVITY_EDITORS[type] : undefined;

  function renderContent() {
    if (isNothingChosen) return <NoRecord />;
    if (Editor) return <Editor key={type} />;
    // A list may be narrowed down to a type that is not written here.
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
