/*
 * Shows the top of the company's general ranking as an ordered list in a block of the home. One
 * hook delivers both the state of the load and the rows, so the empty text and the list rest on
 * the same data. Each row is then turned into a picture, a place, a formatted score and a bar.
 */
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { ProfilePicture } from '../../identity/ProfilePicture';
import { PlaceRow } from '../../rankings/PlaceRow';
import { type GeneralRankingEntry, getScorePercent } from '../generalRanking';
import { useGeneralRanking } from '../useGeneralRanking';
import { Block } from './Block';
import { BlockBody } from './BlockBody';
import './BlockLeaderboard.css';
import { SeeAll } from './SeeAll';

interface BlockLeaderboardProps {
  /** Maximum number of learners in the list; by default all that have loaded. */
  take?: number;
  showFooter?: boolean;
}

/** The best learners in the company's general ranking. */
export function BlockLeaderboard({ take, showFooter }: BlockLeaderboardProps) {
  const t = useTranslate();
  const { load, rows } = useGeneralRanking();
  return (
    <Block customClass="BlockLeaderboard" title={t('vyx.home.leaderboard.title')} shortcuts="people">
      <BlockBody
        load={load}
        isEmpty={rows.length === 0}
        notFound={<p>{t('vyx.home.leaderboard.notfound')}</p>}
      >
        <ol className="BlockLeaderboard__body">
          {rows.slice(0, take).map((row) => (
            <BlockLeaderboardItem key={row.userId} row={row} />
          ))}
        </ol>
        {showFooter && <SeeAll block="BlockLeaderboard" to="/home/leaderboard" />}
      </BlockBody>
    </Block>
  );
}

/**
 * The place comes from the row itself, not from its index in the list. The score is formatted for
 * reading, but the percentage is worked out from the raw numbers: 50 of 200 points give 25, and
 * 300 of 200 are capped at 100.
 */
function BlockLeaderboardItem({ row }: { row: GeneralRankingEntry }) {
  const formatNumber = useFormatNumber();
  return (
    <li className="BlockLeaderboardItem">
      <PlaceRow
        block="BlockLeaderboardItem"
        position={row.position}
        picture={<ProfilePicture avatar={row.avatar} size="mini" />}
        name={row.userName}
        percent={getScorePercent(row)}
        score={formatNumber(row.score)}
      />
    </li>
  );
}
