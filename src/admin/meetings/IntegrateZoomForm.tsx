/*
 * Sets up the shared `AuthorizeAccount` component for Zoom and keeps no state of its own.
 */
import { AuthorizeAccount } from './AuthorizeAccount';

/**
 * The keys are spelled differently from those for Teams (`authorize` here, `autorize` there), so
 * swapping the provider's name doesn't turn one table into the other.
 */
const TEXTS = {
  introduction: 'vyx.integrateZoomForm.introduction',
  points: [
    'vyx.integrateZoomForm.createZoomActivites',
    'vyx.integrateZoomForm.allowOrvaneCreateMeetings',
    'vyx.integrateZoomForm.registerUsersWithAcess',
    'vyx.integrateZoomForm.assignScore',
  ],
  warning: 'vyx.integrateZoomForm.warning',
  authorize: 'vyx.integrateZoomForm.authorize',
  afterCompletingIntegration: 'vyx.integrateZoomForm.afterCompletingIntegration',
  goBack: 'vyx.integrateZoomForm.goBack',
  userAlreadyAuthenticated: 'vyx.integrateZoomForm.userAlreadyAuthenticated',
};

export default function IntegrateZoomForm() {
  return <AuthorizeAccount provider="zoom" param="userZoom" texts={TEXTS} />;
}
