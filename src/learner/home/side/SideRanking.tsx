/*
 * Shows the first five rows of the general ranking, each with position, picture, name, score bar
 * and score. Rows and load state both come from `useGeneralRanking`, which starts the request on
 * mounting and clears the list on unmounting. `BlockBody` receives the load state, whether there
 * are rows, and the text for an empty list.
 */
import { shorten } from '~/core/texts/texts';
import { useFormatNumber } from '~/core/translation/numbers';
import { useTranslate } from '~/core/translation/translate';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { ProfilePicture } from '../../identity/ProfilePicture';
import { Block } from '../blocks/Block';
import { BlockBody } from '../blocks/BlockBody';
import { SeeAll } from '../blocks/SeeAll';
import { getScorePercent } from '../generalRanking';
import { useGeneralRanking } from '../useGeneralRanking';

/** The company's five best learners, for the narrow side menu. */
export function SideRanking() {
  const t = useTranslate();
  const formatNumber = useFormatNumber();
  // The rows are drawn in the order in which the hook returns them, and `slice` keeps the first
  // five, so nothing here sorts them. `rows.length` must work before the data arrives, so `rows`
  // has to be an array from the first render on.
  const { load, rows } = useGeneralRanking();
  return (
    <Block
      customClass="MenuSide__Ranking"
      title="Ranking"
      titleClass="MenuSide__TitleContainer"
      shortcuts="people"
    >
      <BlockBody
        load={load}
        isEmpty={rows.length === 0}
        notFound={<p>{t('vyx.home.leaderboard.notfound')}</p>}
      >
        {rows.slice(0, 5).map((row) => (
          <div key={row.userId} className="MenuSide__RankingRow">
            <div className="MenuSide__RankingRow__Left">
              <strong>{row.position}</strong>
              <span className="MenuSide__RankingRow__Left__Avatar">
                <ProfilePicture avatar={row.avatar} size="mini" />
              </span>
              <span title={row.userName}>{shorten(row.userName, 17)}</span>
            </div>
            <div className="MenuSide__RankingRow__Middle">
              <ProgressBar percent={`${getScorePercent(row)}%`} />
            </div>
            <div className="MenuSide__RankingRow__Rigth">{formatNumber(row.score)}</div>
          </div>
        ))}
        <SeeAll block="MenuSide" to="/home/leaderboard" />
      </BlockBody>
    </Block>
  );
}
