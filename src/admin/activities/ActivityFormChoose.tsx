/*
 * Offers the types of activity as cards and leads to the editor of the chosen one. `useModule`
 * loads the activities of the addressed module first, because its first activity decides which
 * cards are disabled. `useOfferedTypes` reduces the table of types to those on offer. A click runs
 * `mayBegin`, and the page moves on to `activity/add` with the type in the address only if that
 * returns true; `ActivityForm` then renders the matching editor.
 */
import { useMemo, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import { addNotificationError } from '~/core/notifications/notices';
import { selectInstanceFeatureSettings } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { translateAsync, useTranslate } from '~/core/translation/translate';
import {
  ACTIVITY_GROUPS,
  type ActivityGroup,
  type ActivityTypeId,
  type ActivityTypeRow,
  activityTypeTable,
  roundKindOf,
} from '~/data/activityTypeTable';
import { loadValidateIntegrationAlura } from '~/player/players/course/courseProvider';
import { editorQuery, querystringToFilter } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { textOf } from '../kit/texts';
import { useScreenLoads } from '../kit/useScreenLoads';
import { loadRoundActivities } from '../rounds/activities/roundActivityLinks';
import './ActivityFormChoose.css';
import { ACTIVITY_EDITORS } from './activityEditors';

/** Loads the module that the address names, if any, and tells the type of its first activity. */
function useModule() {
  const { customerId } = useAppSelector(selectIdentity);
  const roundId = getQuerystringByKey(useLocation(), 'roundId');
  // Without a module in the address the list is empty and nothing is requested.
  const loading = useScreenLoads(
    roundId ? [{ entity: 'roundActivities', load: loadRoundActivities(customerId, roundId) }] : [],
  );
  const activities = useAppSelector((state) => selectResults(state, 'roundActivities'));
  // Passes over activities whose status is `false`; one without a status still counts.
  const first = activities.find(({ activity }) => activity.status !== false);
  return { ...loading, firstType: first?.activity.activity_type.activity_type_id };
}

/** Whether a module may hold another activity of this type. `first` is the type of its first activity. */
function takesType(first: string | undefined, type: string): boolean {
  // A module without a first activity takes any type.
  if (first === undefined) return true;
  // If the first type has a round kind, the module takes just that same type again. If it has
  // none, the module takes each type that has none either, and refuses those with a kind.
  return roundKindOf(first) ? first === type : !roundKindOf(type);
}

const PROVIDER_COURSE = 'alura';

/**
 * Whether people may create an activity of this type. Only courses of the outside provider can be refused: a
 * notice then says that the company has no connection to the provider.
 */
const mayBegin =
  (type: ActivityTypeId): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // Other types return before any request is made.
    if (type !== PROVIDER_COURSE) return true;
    // Has to finish before the checks below, which read its outcome from the store. They call
    // `getState` again, since a state taken before the request wouldn't contain it.
    await dispatch(loadValidateIntegrationAlura(selectIdentity(getState()).customerId));
    // Checked before the platforms, so that a failed request is reported as such and not as a
    // missing connection.
    if (selectServiceError(getState(), 'aluraIsIntegrate').message) {
      dispatch(addNotificationError(await dispatch(translateAsync('vyx.ui.loadfailed'))));
      return false;
    }
    const platforms = selectResults(getState(), 'aluraIsIntegrate');
    if (platforms.some(({ platform_id }) => platform_id === PROVIDER_COURSE)) return true;
    dispatch(
      addNotificationError(await dispatch(translateAsync('vyx.admin.ActivityFormChoose.aluraEnable'))),
    );
    return false;
  };

/** The types that the company may create, sorted by name. */
function useOfferedTypes() {
  // A type needs a group and an editor to be offered. The provider's courses also need the
  // customer in the configured list; if that list is missing, nobody gets them. A setting hides a
  // type only when its `enabled` is `false`, so a type whose setting is missing stays. Sorting
  // uses the translated names, so the order can change with the language.
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const settings = useAppSelector(selectInstanceFeatureSettings);
  return useMemo(
    () =>
      (Object.entries(activityTypeTable) as [ActivityTypeId, ActivityTypeRow][])
        .filter(([id, { group }]) => group && ACTIVITY_EDITORS[id])
        .filter(([id]) => id !== PROVIDER_COURSE || appConfig().courseProviderCustomers?.includes(customerId))
        .filter(([, { setting }]) => !setting || settings[setting]?.enabled !== false)
        .map(([id, { group, icon, label, description }]) => ({
          id,
          group,
          icon,
          labelTranslated: textOf(t, label),
          description: description && t(description),
        }))
        .sort((one, other) => one.labelTranslated.localeCompare(other.labelTranslated)),
    [t, settings, customerId],
  );
}

/** Asks for the type of a new activity. */
export function ActivityFormChoose() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { pathname, search } = useLocation();
  const { status, error, loadAgain, firstType } = useModule();
  const types = useOfferedTypes();
  // `undefined` stands for the tab with all groups.
  const [group, setGroup] = useState<ActivityGroup>();
  // Both early returns come after the last hook, because React needs the same hooks in the same
  // order on each render.
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;

  // Replaces this page in the history, so that a saved activity leads back to the page before.
  async function choose(activityTypeId: ActivityTypeId) {
    // `mayBegin` has already shown a notice when it refuses, so the page just stays open for
    // another choice.
    if (!(await dispatch(mayBegin(activityTypeId)))) return;
    // The chosen type comes last and so replaces one that the address already names, for instance
    // a type without an editor here.
    const address = { ...querystringToFilter(search), activityTypeId };
    navigate(pathname + editorQuery('activity/add', address), { replace: true });
  }
  // Built from the offered types, so no tab leads to an empty page.
  const groups = (Object.entries(ACTIVITY_GROUPS) as [ActivityGroup, string][]).filter(([name]) =>
    types.some((type) => type.group === name),
  );
  // The `key` on the cards makes React build them anew when the group changes. Types that the
  // module can't take remain visible, but disabled.
  return (
    <div className="ActivityFormChoose">
      <ButtonGroup activeButton={1}>
        <Button clickHandler={() => setGroup(undefined)}>{t('vyx.admin.ActivityFormChoose.AllTab')}</Button>
        {groups.map(([name, label]) => (
          <Button key={name} clickHandler={() => setGroup(name)}>
            {t(label)}
          </Button>
        ))}
      </ButtonGroup>
      <CardButtonGroup
        key={group}
        options={types
          .filter((type) => !group || type.group === group)
          .map(({ id, group: _, ...card }) => ({
            ...card,
            testId: `ActivityFormChoose__${id}`,
            disabled: !takesType(firstType, id),
            onClick: () => choose(id),
          }))}
      />
    </div>
  );
}
