/*
 * Draws the learner's environments with their progress as one block of the home. The load and the
 * list share the entity 'userCompetitions': useOwnLoad supplies the state of the request, while
 * the selector reads the environments from the store. BlockBody receives both, together with the
 * text for an empty list.
 */
import { loadUserCompetitions, selectUserCompetitions } from '~/core/environment/userCompetitions';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { EnvironmentProgress } from '../../environmentChoice/EnvironmentRow';
import { useOwnLoad } from '../useOwnLoad';
import { Block } from './Block';
import { BlockBody } from './BlockBody';
import { SeeAll } from './SeeAll';

interface BlockCompetitionProps {
  /** Maximum number of environments; all by default. */
  take?: number;
  showFooter?: boolean;
}

export function BlockCompetition({ take, showFooter }: BlockCompetitionProps) {
  const t = useTranslate();
  const load = useOwnLoad('userCompetitions', loadUserCompetitions);
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  // With take left out, slice(0, undefined) keeps the whole list. Only an explicit false hides an
  // environment; where the flag is undefined, the environment stays.
  const shown = environments
    .slice(0, take)
    .filter(({ enableViewingMyProfileInEnvironment }) => enableViewingMyProfileInEnvironment !== false);
  return (
    <Block
      customClass="BlockCompetition"
      title={t('vyx.home.competitions.title')}
      shortcuts="ownEnvironments"
    >
      <BlockBody
        load={load}
        isEmpty={environments.length === 0}
        notFound={<p className="BlockCompetition__notfound">{t('vyx.home.competitions.notfound')}</p>}
      >
        <div className="BlockCompetition__body">
          {shown.map((environment) => (
            <EnvironmentProgress key={environment.competitionId} environment={environment} />
          ))}
        </div>
        {showFooter && <SeeAll block="BlockCompetition" to="/home/competition" />}
      </BlockBody>
    </Block>
  );
}
