import type { Round } from '~/core/round/payload';
import { LinkedinAddToProfileButton, LinkedinShareButton } from '~/learner/certificates/LinkedinButtons';
import './RoundLinkedinButtons.css';

/** Takes the module's certificate to the professional network. */
export function RoundLinkedinButtons({ round }: { round: Partial<Round> }) {
  const source = { entityTypeId: 'RD', entityId: round.roundId ?? '' } as const;
  return (
    <div className="Activity_Linkedin_Buttons">
      <LinkedinAddToProfileButton {...source} />
      <LinkedinShareButton {...source} />
    </div>
  );
}
