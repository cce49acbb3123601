/*
 * Sets two people side by side and, where the status has an entry in the table, adds a coloured
 * label below. It serves both the dialog before a module, where the challenge may not be sent yet,
 * and the display of an existing challenge.
 */
import type { ChallengeUser } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { ActivityIntroHighScoreItem } from './ActivityIntroHighScoreItem';
import './ActivityIntroChallengeVersus.css';

/** Class and text for each state of a challenge, as the learner sees it. */
const OUTCOMES: Record<string, readonly [style: string, text: string]> = {
  challenger: ['label-info', 'vyx.activ.challenge.waitingchallenged'],
  winner: ['label-success', 'vyx.activ.challenge.youwin'],
  draw: ['label-warning', 'vyx.activ.challenge.youdraw'],
  loser: ['label-danger', 'vyx.activ.challenge.youloose'],
};

interface VersusProps {
  /**
   * Left out while the challenge is not sent yet, which leaves out the label, too.
   */
  status?: string;
  /**
   * A text that is turned into a number for the label: '50' becomes 50, and a missing or
   * unreadable value becomes 0.
   */
  bonusValue?: string;
  challenger: Pick<ChallengeUser, 'name' | 'avatar'>;
  challenged: Pick<ChallengeUser, 'name' | 'avatar'>;
}

/** The two opponents of a challenge, with its state. */
export function ActivityIntroChallengeVersus({ status, bonusValue, challenger, challenged }: VersusProps) {
  const t = useTranslate();
  // A status without an entry, such as 'challenged', gives an empty list, so text is undefined and
  // the label's row is not drawn.
  const [style, text] = OUTCOMES[status ?? ''] ?? [];
  return (
    <div className="ActivityIntroChallengeVersus">
      <div className="ActivityIntroChallengeVersus__row1">
        <ActivityIntroHighScoreItem name={challenger.name} thumb={challenger.avatar} />
        <strong className="ActivityIntroChallengeVersus__x">x</strong>
        <ActivityIntroHighScoreItem name={challenged.name} thumb={challenged.avatar} />
      </div>
      {text && (
        <div className="ActivityIntroChallengeVersus__row2">
          <span className={style}>{t(text, { bonusValue: Number(bonusValue) || 0 })}</span>
        </div>
      )}
    </div>
  );
}
