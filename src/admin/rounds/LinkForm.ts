/*
 * Builds the editor for modules that only point elsewhere, reusing generalElements instead of
 * keeping a second list of fields. The list is filtered and adapted once, when this code is first
 * imported, and recordEditor combines it with a loader and a read step that copies the link's own
 * fields to the names used in the form. Saving goes through storeLink.
 */
import type { StoreState } from '~/core/store/store';
import { recordEditor } from '../kit/editors/recordEditor';
import { generalElements, isInGallery, isInPicturedList } from './generalElements';
import { IS_PLAIN, linkElements } from './linkElements';
import { storeLink } from './roundLinks';
import { loadRoundLink } from './roundRecords';
import { needsOfRound, roundRow } from './roundRow';
import type { RoundElement, RoundValues } from './roundValues';

const showsPictures = (state: StoreState) => isInGallery(state) || isInPicturedList(state);

/**
 * Membership is by object identity, so generalElements has to hold the very objects of
 * linkElements; a copied element wouldn't be found and would stay enabled.
 */
const ofTarget = new Set<unknown>(linkElements);

/**
 * Fields for a stored module that is only a link to another place. People can no longer change that place.
 */
const elements: RoundElement[] = generalElements
  .filter(
    (element) =>
      !('name' in element && element.name === 'is_link_module_type') &&
      !element.prerequisites?.includes(IS_PLAIN),
  )
  .map((element) => {
    const isPicture = 'name' in element && element.name === 'thumbnail';
    if (isPicture) return { ...element, isOffered: showsPictures };
    return ofTarget.has(element) ? ({ ...element, disabled: true } as RoundElement) : element;
  });

export default recordEditor({
  form: 'editorRoundFormV2',
  entity: 'roundLink',
  load: loadRoundLink,
  param: 'roundId',
  id: 'round_id',
  path: 'roundsLink',
  needs: needsOfRound,
  // The overrides come after the spread so that they win over fields of the same name in the link.
  read: (link): RoundValues => ({
    ...link,
    round_id: link.id,
    is_link_module_type: true,
    link_type_selected: link.type,
    thumbnail: link.background,
  }),
  start: {},
  elements,
  tabs: {
    general: { label: 'vyx.admin.RoundFormV2.TabGeneral' },
    activities: { label: 'vyx.admin.RoundFormV2.TabActivities' },
    attempts: { label: 'vyx.admin.RoundFormV2.TabAttempts' },
    scoring: { label: 'vyx.admin.RoundFormV2.TabAssignScore' },
    bond: { label: 'vyx.admin.RoundFormV2.TabBond' },
  },
  store: storeLink,
  gone: roundRow.gone,
  reload: roundRow.reload,
});
