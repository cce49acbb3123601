/*
 * Shows the stored state of one setting and saves the opposite as soon as the switch is pressed.
 * `useStoredSetting` reads the state, from the environment's settings or the company's, and a
 * press lays the chosen state over it before `saveSwitch` runs. If the save fails, `fetchSwitch`
 * asks the service for the state that it holds, and the switch shows the answer. The switch is
 * disabled while this goes on, so that two saves of it don't overlap.
 */
import { useState } from 'react';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { loadInstanceSettings } from '~/core/instance/loads';
import { logFailure } from '~/core/log';
import { fetchBeside } from '~/core/requests/fetchBeside';
import { query } from '~/core/requests/queries';
import { tellSaved } from '~/core/requests/saves';
import { useRequest } from '~/core/requests/useRequest';
import { type InstanceSetting, selectInstanceSettings } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import type { ListBody } from '~/core/store/entityBodies';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { CompetitionSettingId, InstanceSettingId } from '~/data/settingIds';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { changeStored } from '../kit/changeStored';
import { saveSettings } from './saveSettings';

/**
 * `competitionId` decides which ids are allowed: those of an environment's settings with it, those
 * of the company's without it.
 */
type Owner =
  | { settingName: CompetitionSettingId; competitionId: string | number }
  | { settingName: InstanceSettingId; competitionId?: undefined };

type SettingToggleProps = Owner & {
  label?: string;
  help?: string;
  orientation?: string;
  visible?: boolean;
  onChange?: (isOn: boolean) => void;
};

/** Whether the setting is on. All toggles of an environment share one request. */
function useStoredSetting(owner: Owner) {
  const { settingName, competitionId } = owner;
  const { customerId } = useAppSelector(selectIdentity);
  const own = useAppSelector((state) =>
    owner.competitionId ? undefined : selectInstanceSettings(state)[owner.settingName as InstanceSettingId],
  );
  // Hooks have to run in the same order on each render, so `useRequest` is also called for a
  // company setting, with `undefined` in place of a query. The address built here is not used
  // then.
  const url = `/${customerId}/competitions/${competitionId}/settings`;
  const { data, status } = useRequest(
    competitionId ? query<{ results?: { setting_id: string; enabled: boolean }[] }>({ url }) : undefined,
  );
  if (!competitionId) return { isEnabled: own?.enabled, status };
  const stored = data?.results?.find(({ setting_id }) => setting_id === settingName);
  return { isEnabled: stored?.enabled, status };
}

/**
 * Pairs the load that holds a setting with the way to find the setting in its result. A setting
 * missing from the list counts as switched off with an empty value, so it can be switched on
 * although nothing is stored for it yet.
 */
const findStored = ({ settingName, competitionId }: Owner, customerId: string) => ({
  load: competitionId
    ? loadCompetitionSettings(customerId, competitionId, true)
    : loadInstanceSettings(customerId),
  find: ({ results = [] }: ListBody<InstanceSetting>) =>
    results.find(({ settingId }) => settingId === settingName) ?? {
      settingId: settingName,
      enabled: false,
      value: '',
    },
});

/** Switches a setting on or off, and keeps its stored value. */
const saveSwitch =
  (owner: Owner, enabled: boolean): AppThunk<Promise<unknown>> =>
  (dispatch, getState) =>
    dispatch(
      changeStored({
        ...findStored(owner, selectIdentity(getState()).customerId),
        change: () => ({ enabled }),
        save: ({ settingId, value }) =>
          saveSettings([{ setting_id: settingId, enabled, value }], owner.competitionId),
      }),
    );

/**
 * Loads the state of the switch after a failed change, because the service may have saved the change although
 * its response was lost.
 */
const fetchSwitch =
  (owner: Owner, before: boolean): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { load, find } = findStored(owner, selectIdentity(getState()).customerId);
    // A failure of this load is turned into `undefined`, so that the caller, which is already
    // handling an error, gets `before` instead of a second error.
    const found = await dispatch(fetchBeside([load])).catch(() => undefined);
    return found?.[0] ? find(found[0].payload as ListBody<InstanceSetting>).enabled : before;
  };

/** A switch that saves its setting as soon as it is pressed. */
export function SettingToggle({ visible = true, ...props }: SettingToggleProps) {
  // The key mounts a new `Toggle` for another environment. Without it, `chosen` would survive the
  // change, and a choice made in one environment would show in the next.
  return visible && <Toggle key={props.competitionId} {...props} />;
}

function Toggle(props: SettingToggleProps) {
  const { label, help, orientation, onChange } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { isEnabled, status } = useStoredSetting(props);
  /** state that people have chosen since the setting was loaded */
  const [chosen, setChosen] = useState<boolean>();
  const [isSaving, setIsSaving] = useState(false);
  // A choice wins over the loaded state, even if it is `false`: with `isEnabled` true and `chosen`
  // false, `??` keeps false and the switch is off. A setting that isn't stored counts as off.
  const isOn = chosen ?? isEnabled ?? false;

  function show(next: boolean) {
    setChosen(next);
    onChange?.(next);
  }
  async function change(next: boolean) {
    show(next);
    setIsSaving(true);
    try {
      await dispatch(saveSwitch(props, next));
      await dispatch(tellSaved());
    } catch (error) {
      logFailure(error);
      // `isOn` still has its value from the render in which the switch was pressed, so it is the
      // state before the press although `show(next)` has run. If a switch that was on is pressed,
      // `onChange` gets false first, and true once the service reports the setting as still
      // enabled.
      show(await dispatch(fetchSwitch(props, isOn)));
    }
    setIsSaving(false);
  }

  return (
    <div className="mb-20">
      <ToggleSwitch
        size="xs"
        label={status === 'loading' ? t('vyx.admin.all.Loading') : label}
        help={help}
        orientation={orientation}
        checked={isOn}
        disabled={status !== 'loaded' || isSaving}
        onChange={change}
      />
    </div>
  );
}
