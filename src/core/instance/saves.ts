/*
 * Builds the PUT requests that change a company's labels, settings and colours, and leaves sending
 * them and any notices to `save`.
 */
import { type SaveNotices, save } from '../requests/saves';

type Id = string | number;

/**
 * The label id is encoded so that a character such as "/" can't split it into further path
 * segments.
 */
export const putLabel = (customerId: Id, labelId: string, languageId: string, text: string) =>
  save({
    url: `/${customerId}/labels/${encodeURIComponent(labelId)}`,
    method: 'put',
    data: { languageId, text },
  });

interface SettingSave {
  customerId: Id;
  setting_id: string;
  enabled: boolean;
  value: string | null;
  disableSuccessMessage?: boolean;
}

/**
 * The whole `setting` object is the body, including the two ids that also form the address.
 */
export const putInstanceSettingAsync = (setting: SettingSave, notices?: SaveNotices) =>
  save(
    { url: `/${setting.customerId}/infos/settings/${setting.setting_id}`, method: 'put', data: setting },
    notices,
  );

export const putInstanceColors = (
  customerId: Id,
  colors: { key: string; value: string }[],
  notices?: SaveNotices,
) => save({ url: `/${customerId}/infos/instanceColors`, method: 'put', data: colors }, notices);
