import type { MaskitoOptions } from '@maskito/core';
import { uniq } from 'es-toolkit';
import { selectEntity, selectResults } from '~/core/store/entities';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { recordEditor } from '../kit/editors/recordEditor';
import { type AllowListEntry, isAddress, mayBecomeAddress } from './allowList';

/** Ignores typed characters that can't lead to a valid IP address. */
const ADDRESS: MaskitoOptions = {
  mask: /^[\d.]*$/,
  preprocessors: [
    ({ elementState, data }) => {
      const { value, selection } = elementState;
      const [before, after] = [value.slice(0, selection[0]), value.slice(selection[1])];
      // Pasted text may be surrounded by spaces.
      const typed = data.trim();
      return { elementState, data: mayBecomeAddress(before + typed + after) ? typed : '' };
    },
  ],
};

function Notice() {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field">
      <MessageAlert type="info">{t('vyx.admin.allowList.Info')}</MessageAlert>
    </div>
  );
}

interface Entry extends Pick<AllowListEntry, 'allow_list_ip_address'> {
  /** the address as it was stored; identifies the entry if others have changed the list meanwhile */
  entry_id?: string;
}

/** The editor for the list of IP addresses from which people may use the platform. */
export default recordEditor<'allowList', { entries: Entry[] }>({
  form: 'editorAllowListForm',
  block: 'allowlist-container',
  entity: 'allowList',
  find: (state) => selectEntity(state, 'allowList'),
  path: 'allowList',
  read: (_, state) => ({
    entries: selectResults(state, 'allowList').map(({ allow_list_ip_address }) => ({
      entry_id: allow_list_ip_address,
      allow_list_ip_address,
    })),
  }),
  start: { entries: [] },
  elements: [
    { component: Notice },
    {
      name: 'entries',
      footerClass: 'RoundFormInputAttempts__inputs_btn',
      fieldArray: [
        {
          type: 'InputMask',
          name: 'allow_list_ip_address',
          label: 'vyx.admin.allowList.ip',
          help: 'vyx.admin.allowList.help',
          placeholder: 'xxx.xxx.xxx.xxx',
          mask: ADDRESS,
          customClass: 'AllowListInput allowlist-helper',
          className: 'form-control',
          // Stored entries such as "10.20." must not keep the list from being saved.
          check: ({ entry_id, allow_list_ip_address }) =>
            allow_list_ip_address === entry_id || isAddress(allow_list_ip_address ?? '')
              ? undefined
              : 'vyx.admin.allowList.Incomplete',
        },
      ],
    },
  ],
  send: ({ entries }, { customerId }) =>
    uniq(entries.map((entry) => entry.allow_list_ip_address)).map(
      (allow_list_ip_address, allow_list_id): AllowListEntry => ({
        customer_id: customerId,
        allow_list_id,
        allow_list_ip_address,
      }),
    ),
});
