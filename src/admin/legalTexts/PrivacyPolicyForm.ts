import { recordEditor } from '../kit/editors/recordEditor';
import { PRIVACY_POLICY, saveLegalText } from './saveLegalText';

/** The privacy notice on the sign-in page. */
export default recordEditor({
  form: 'EditPrivacyPolicy',
  block: 'PrivacyPolicyForm',
  entity: 'privacyPolicy',
  path: PRIVACY_POLICY.path,
  id: 'privacy_policy_id',
  read: (policy) => policy,
  start: { time_to_show_banner: 24, status: true },
  elements: [
    {
      type: 'InputText',
      name: 'banner_text',
      label: 'vyx.admin.PrivacyPolicy.BannerText',
      required: true,
    },
    {
      type: 'RichText',
      name: 'policy_text',
      label: 'vyx.admin.PrivacyPolicy.PolicyText',
      height: 400,
      required: true,
    },
    {
      type: 'InputNumber',
      name: 'time_to_show_banner',
      label: 'vyx.admin.PrivacyPolicy.TimeToShowBanner',
      min: 1,
      isWhole: true,
      // The number of hours for which an accepted notice stays hidden is required: without it, the notice
      // would always show.
      required: true,
      gridSize: 50,
    },
    { type: 'Checkbox', name: 'status', label: 'vyx.admin.PrivacyPolicy.Active' },
  ],
  store: (policy, _values, _context, notices) => saveLegalText(PRIVACY_POLICY, policy, notices),
});
