/*
 * Renders activity states, scores, relative times and stars under titled cases. The states come
 * from the application's own table, so a new one appears here without a change. The star groups
 * share one counter, which the button at the end advances.
 */
import { uniqBy } from 'es-toolkit';
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { ActivityStatus } from '~/data/activityStatuses';
import { Button } from '~/shell/ui/buttons/Button';
import { RoundStatusIcon } from '~/shell/ui/display/RoundStatusIcon';
import { StarGroup } from '~/shell/ui/display/StarGroup';
import { TimeAgoText } from '~/shell/ui/display/TimeAgoText';
import { Case } from '../Case';

export const title = 'States, stars and times';

/**
 * One fixed moment, which gets older, and one that lies 90 minutes (5,400,000 ms) before this
 * module was loaded. The second isn't computed again on a render, so its text and its React key
 * stay stable.
 */
const MOMENTS = ['2020-01-31T12:00:00Z', new Date(Date.now() - 90 * 60_000).toISOString()];

/**
 * Several entries may share a status. The first of them is kept, because the status serves as the
 * React key below and has to be unique.
 */
const STATES = uniqBy(Object.values(ActivityStatus), ({ status }) => status);

export default function StatusSection() {
  const t = useTranslate();
  // The button counts 1, 2, 3, 0 and then 1 again, because of the remainder by 4. The case without
  // stars is thus reachable too.
  const [stars, setStars] = useState(1);
  return (
    <>
      <Case title="States">
        {STATES.map(({ status, textStatus }) => (
          <p key={status}>
            <RoundStatusIcon status={status} /> {t(textStatus)}
          </p>
        ))}
      </Case>
      <Case title="With scores">
        <RoundStatusIcon status="status-aprovada" showScore done score={120} />{' '}
        <RoundStatusIcon status="status-ativa" showScore partialScoreEnabled score={40} />{' '}
        <RoundStatusIcon status="status-ativa" showScore score={40} />{' '}
        <RoundStatusIcon status="status-reprovada" showScore done />
      </Case>
      <Case title="How long ago">
        {MOMENTS.map((date) => (
          <p key={date}>
            <TimeAgoText date={date} />
          </p>
        ))}
      </Case>
      <Case title="Stars that are earned">
        <StarGroup stars={stars} />
        <StarGroup stars={stars} size="large" />
        <StarGroup stars={stars} size="xlarge" shadow={false} />
        <p>
          In a line <StarGroup stars={stars} inline shadow={false} />
        </p>
        <Button size="small" look="outlined" clickHandler={() => setStars((stars + 1) % 4)}>
          {`${stars} + 1`}
        </Button>
      </Case>
    </>
  );
}
