/*
 * Sets up the shared `AuthorizeAccount` component for Teams: it hands over the provider key, a
 * parameter name and the translation keys of the texts, and keeps no state or logic of its own.
 */
import { AuthorizeAccount } from './AuthorizeAccount';

const TEXTS = {
  introduction: 'vyx.IntegrateTeamsForm.introduction',
  points: [
    'vyx.IntegrateTeamsForm.createTeamsActivites',
    'vyx.IntegrateTeamsForm.allowOrvaneCreateMeetings',
    'vyx.IntegrateTeamsForm.registerUsersWithAcess',
    'vyx.IntegrateTeamsForm.assignScore',
  ],
  warning: 'vyx.IntegrateTeamsForm.warning',
  authorize: 'vyx.IntegrateTeamsForm.autorize',
  afterCompletingIntegration: 'vyx.IntegrateTeamsForm.afterCompletingIntegration',
  goBack: 'vyx.IntegrateTeamsForm.goBack',
  userAlreadyAuthenticated: 'vyx.IntegrateTeamsForm.userAlreadyAuthenticated',
};

export default function IntegrateTeamsForm() {
  return <AuthorizeAccount provider="teams" param="userTeams" texts={TEXTS} />;
}
