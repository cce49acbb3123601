/*
 * Warns that an activity is shared, using the relationships in the store; it doesn't load them
 * itself.
 */
import { sameId } from '~/core/legacy';
import { useAppSelector } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import { selectRelationships } from './activities';

/** Tells how many modules an edit changes besides the one from which the activity was opened. */
export function SharedNotice() {
  const t = useTranslate();
  const { id, address } = useEditorAddress('activityId');
  const modules = useAppSelector((state) => selectRelationships(state, id));
  // An activity in one module or none affects no other module, so there is nothing to tell.
  if (modules.length < 2) return null;
  // If modules 7, 8 and 9 hold the activity and the address names 7, the count is 2.
  const count = modules.filter(({ roundId }) => !sameId(roundId, address.roundId)).length;
  return <MessageAlert>{fillPlaceholders(t('vyx.admin.ActivityForm.Shared'), { count })}</MessageAlert>;
}
