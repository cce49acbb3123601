import { useState } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import { tellSaved } from '~/core/http/saves';
import { useApiRequest } from '~/core/http/useApiRequest';
import { type InstanceSetting, selectInstanceSettings } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { CompetitionSettingId, InstanceSettingId } from '~/data/settingIds';
import { ToggleSwitch } from '~/shell/ui/ToggleSwitch';
import { saveSettings } from './saveSettings';

type Owner =
  | { settingName: CompetitionSettingId; competitionId: string | number }
  | { settingName: InstanceSettingId; competitionId?: undefined };

/** A setting of an environment or, without one, of the company. */
type SettingToggleProps = Owner & {
  label?: string;
  help?: string;
  orientation?: string;
  visible?: boolean;
  onChange?: (isOn: boolean) => void;
};

interface StoredSetting {
  setting_id: string;
  enabled: boolean;
  value: string;
}

const ofCompany = (setting?: InstanceSetting): StoredSetting | undefined =>
  setting ? { setting_id: setting.settingId, enabled: setting.enabled, value: setting.value } : undefined;

/** The setting as it is stored. Toggles of one environment ask together. */
function useStoredSetting(owner: Owner) {
  const { settingName, competitionId } = owner;
  const { customerId } = useAppSelector(selectIdentity);
  const own = useAppSelector((state) =>
    owner.competitionId ? undefined : selectInstanceSettings(state)[owner.settingName as InstanceSettingId],
  );
  const { data, isFetching } = useApiRequest<{ results?: StoredSetting[] }>(
    competitionId ? { url: `/${customerId}/competitions/${competitionId}/settings` } : {},
  );
  if (!competitionId) return { stored: ofCompany(own), isFetching: false };
  return { stored: data?.results?.find(({ setting_id }) => setting_id === settingName), isFetching };
}

/** A switch that saves one setting as soon as it is pressed. */
export function SettingToggle({ visible = true, ...props }: SettingToggleProps) {
  return visible && <Toggle key={props.competitionId} {...props} />;
}

function Toggle(props: SettingToggleProps) {
  const { settingName, competitionId, label, help, orientation, onChange } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { stored, isFetching } = useStoredSetting(props);
  /** what was chosen since it was loaded */
  const [chosen, setChosen] = useState<boolean>();
  const [isSaving, setIsSaving] = useState(false);
  const isOn = chosen ?? stored?.enabled ?? false;

  function show(next: boolean) {
    setChosen(next);
    onChange?.(next);
  }
  async function change(next: boolean) {
    show(next);
    setIsSaving(true);
    try {
      const setting = { setting_id: settingName, value: '', ...stored, enabled: next };
      await dispatch(saveSettings([setting], competitionId));
      await dispatch(tellSaved());
    } catch (error) {
      getGeneralCatchError(error);
      show(isOn);
    }
    setIsSaving(false);
  }

  return (
    <div className="mb-20">
      <ToggleSwitch
        size="xs"
        label={isFetching ? t('vyx.admin.all.Loading') : label}
        help={help}
        orientation={orientation}
        checked={isOn}
        disabled={isFetching || isSaving}
        onChange={change}
      />
    </div>
  );
}
