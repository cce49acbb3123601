import type { FieldValues } from 'react-hook-form';
import { reloadData } from '~/core/requests/reload';
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import { defineRecordLoad } from '../kit/editors/useRecordLoads';
import { SMALL_SWITCH } from '../kit/form/elements';
import { ACCEPTANCE_TERM, PRIVACY_POLICY, saveLegalText } from '../legalTexts/saveLegalText';
import { isScreenOffered } from '../rights';
import type { CompanyPart } from './companyEditor';
import { manageButton } from './ManageButton';
import type { PlacedElement } from './placed';

/** A legal text with an editor of its own. The settings editors only switch it on or off. */
interface LegalText {
  /** name of the form's switch for this text */
  field: string;
  entity: 'privacyPolicy' | 'acceptanceTerm__inEditor';
  place: typeof PRIVACY_POLICY;
  command: EditorCommand;
  /**
   * translation keys of the switch's label and help text, of the button that opens the editor, and of the
   * error for a missing text
   */
  label: string;
  help: string;
  manage: string;
  missing: string;
}

const TEXTS: LegalText[] = [
  {
    field: 'enable_privacy_policy',
    entity: 'privacyPolicy',
    place: PRIVACY_POLICY,
    command: 'EditPrivacyPolicy',
    label: 'vyx.admin.instanceFormV2.EnablePrivacyPolicy',
    help: 'vyx.admin.instanceFormV2.EnablePrivacyPolicyHelp',
    manage: 'vyx.admin.instanceFormV2.ManagePrivacyPolicy',
    missing: 'vyx.admin.InstanceFormV2.PrivacyPolicyRequired',
  },
  {
    field: 'enable_acceptance_terms',
    entity: 'acceptanceTerm__inEditor',
    place: ACCEPTANCE_TERM,
    command: 'EditAcceptanceTerm',
    label: 'vyx.admin.instanceFormV2.EnableAcceptanceTerms',
    help: 'vyx.admin.instanceFormV2.EnableAcceptanceTermsHelp',
    manage: 'vyx.admin.instanceFormV2.ManageAcceptanceTerms',
    missing: 'vyx.admin.InstanceFormV2.AcceptanceTermRequired',
  },
];

const recordOf = (state: StoreState, { entity }: LegalText) =>
  selectResult(state, entity) as (FieldValues & { status: boolean }) | undefined;

export const legalParts = TEXTS.map((text): CompanyPart => {
  const load = defineRecordLoad(text.entity, text.place.path);
  return {
    entity: text.entity,
    load: (customerId) => load(customerId, ''),
    read: (state) => ({ [text.field]: recordOf(state, text)?.status ?? false }),
    save: (values, { state, customerId }) => {
      const status = values[text.field] === true;
      const changed = { ...recordOf(state, text), status, customerId, disableSuccessMessage: true };
      return async (dispatch) => {
        await dispatch(saveLegalText(text.place, changed, { silent: true }));
        dispatch(reloadData('acceptanceTerm'));
      };
    },
  };
});

/** The translation key of the error if a switched-on text is not written yet. */
export const missingText = (values: FieldValues, state: StoreState) =>
  TEXTS.find((text) => values[text.field] && !recordOf(state, text))?.missing;

/** The switches of the legal texts, shown only to people who may edit these. */
export const legalElements = TEXTS.flatMap((text, place): PlacedElement[] => {
  const group = { group: 'vyx.admin.settings.group.Terms' };
  const isOffered = (state: StoreState) => isScreenOffered(state, text.command);
  return [
    {
      ...group,
      at: [7, 3 * place + 1],
      element: {
        tab: 'security',
        ...SMALL_SWITCH,
        name: text.field,
        label: text.label,
        help: text.help,
        isOffered,
      },
    },
    {
      ...group,
      at: [7, 3 * place + 2],
      element: {
        tab: 'security',
        component: manageButton({
          label: text.manage,
          command: text.command,
          needs: text.field,
          isWritten: (state) => recordOf(state, text) !== undefined,
        }),
        isOffered,
      },
    },
  ];
});
