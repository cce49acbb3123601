/*
 * Lists the best players of a module in the order in which they are given, without sorting them.
 * Position and name together form the key, so players who share a position still differ by name.
 */
import type { TopRoundPlayer } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { ActivityIntroHighScoreItem } from './ActivityIntroHighScoreItem';

export function ActivityIntroHighScore({ topRoundRanking }: { topRoundRanking: TopRoundPlayer[] }) {
  const t = useTranslate();
  return (
    <section className="ActivityIntroHighScore">
      <h2 className="ActivityIntroHighScore__title">{t('vyx.activ.challenge.highscore')}</h2>
      {topRoundRanking.map(({ position, name, score, avatar }) => (
        <ActivityIntroHighScoreItem
          key={`${position} ${name}`}
          rank={position}
          name={name}
          score={score}
          thumb={avatar}
        />
      ))}
    </section>
  );
}
