/*
 * Offers help for an open activity: a button that shows a hint in an alert, and one that removes
 * wrong alternatives. The alert goes through the store, while the removal is left to the player
 * that passed the callback.
 */
import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { activityHints, isOver } from '~/core/round/selectors';
import { useAppDispatch } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import './ActivityTip.css';

interface ActivityTipProps {
  activity: RoundActivity;
  round: Partial<Round>;
  /** Removes some wrong alternatives. Only activities with alternatives to choose from have this. */
  onDeleteAlternatives?: () => void;
}

export function ActivityTip({ activity, round, onDeleteAlternatives }: ActivityTipProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  // Takes the text of the first hint; further hints are not shown. The result is falsy if hints
  // are disabled, the list is empty or the text is empty, which hides the button.
  const hint = isTrue(activity.enableHint) && activityHints(activity)[0]?.text;
  // The activity's flag alone is not enough: a player that passes no callback, such as Essay, gets
  // no button.
  const canDelete = isTrue(activity.allowDeleteAlternative) && onDeleteAlternatives !== undefined;
  // Returns null instead of an empty wrapper if the activity is over or there is neither kind of
  // help.
  if (isOver(activity, round) || (!hint && !canDelete)) return null;

  return (
    <div className="ActivityTip">
      {hint && (
        <Button
          look="outlined"
          size="small"
          icon="lightbulb"
          clickHandler={() => dispatch(showAlert({ message: hint }))}
        >
          {t('vyx.activ.tip')}
        </Button>
      )}
      {canDelete && (
        <Button look="outlined" size="small" clickHandler={onDeleteAlternatives}>
          {t('vyx.activ.eliminatechoice')}
        </Button>
      )}
    </div>
  );
}
