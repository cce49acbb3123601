import { lazyScreen } from '~/shell/loading/lazyScreen';

// Learners' route tables import this small file. A direct import of a screen would add the names of all its
// files to the tables' bundle.

export const TrialStart = lazyScreen(() => import('./TrialStart'), 'TrialStart');

export const TrialInviteUsers = lazyScreen(() => import('./TrialInviteUsers'), 'TrialInviteUsers');

export const SetupOffer = lazyScreen(() => import('./SetupOffer'), 'SetupOffer', { isOptional: true });
