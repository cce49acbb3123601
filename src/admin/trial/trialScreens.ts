import { lazyScreen } from '~/shell/lazyScreen';

// Learners' tables lead here and no further: they would name every file of a screen that they lead to.

export const TrialStart = lazyScreen(() => import('./TrialStart'), 'TrialStart');

export const TrialInviteUsers = lazyScreen(() => import('./TrialInviteUsers'), 'TrialInviteUsers');

export const SetupOffer = lazyScreen(() => import('./SetupOffer'), 'SetupOffer', { isOptional: true });
