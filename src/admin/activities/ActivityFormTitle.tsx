/*
 * Puts the icon and translated label of one activity type side by side, taking both from the
 * shared table of types.
 */
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { activityTypeLabel, activityTypeTable, isActivityType } from '~/data/activityTypeTable';
import { Icon } from '~/shell/ui/display/Icon';
import { textOf } from '../kit/texts';
import './ActivityFormTitle.css';

/** Shows an activity's type with its icon; by default, the type in the address. */
export function ActivityFormTitle({ activityTypeId }: { activityTypeId?: string }) {
  const t = useTranslate();
  const location = useLocation();
  // Only a missing prop falls back to the address; an empty string passed as the prop is used as
  // it is.
  const type = activityTypeId ?? getQuerystringByKey(location, 'activityTypeId') ?? '';
  // The address can contain a type that the table lacks. The check prevents reading `icon` of
  // undefined, and such a type appears without an icon.
  const icon = isActivityType(type) ? activityTypeTable[type].icon : undefined;
  return (
    <div className="ActivityFormTitle">
      <div className="ActivityFormTitle__icon">{icon && <Icon name={icon} />}</div>
      <p className="ActivityFormTitle__text">
        <span className="ActivityFormTitle__text__1">{t('vyx.admin.ActivityFormTitle.Type')}</span>{' '}
        <span className="ActivityFormTitle__text__2 text-semibold">{textOf(t, activityTypeLabel(type))}</span>
      </p>
    </div>
  );
}
