/*
 * Shows the LinkedIn buttons for adding a round's certificate to a profile and for sharing it,
 * both fed with the same entity type and id.
 */
import type { Round } from '~/core/round/payload';
import { LinkedinAddToProfileButton, LinkedinShareButton } from '~/learner/certificates/LinkedinButtons';
import './RoundLinkedinButtons.css';

export function RoundLinkedinButtons({ round }: { round: Partial<Round> }) {
  const source = { entityTypeId: 'RD', entityId: round.roundId ?? '' } as const;
  return (
    <div className="Activity_Linkedin_Buttons">
      <LinkedinAddToProfileButton {...source} />
      <LinkedinShareButton {...source} />
    </div>
  );
}
