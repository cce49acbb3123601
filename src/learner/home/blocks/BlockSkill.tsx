/*
 * Shows the learner's visible skills as a list with bars and, if they span an area, also as a
 * radar chart. Skills come from the store after their own load, and the same filtered list decides
 * about the empty text, the chart and the rows. The chart's code is fetched separately, so the
 * list can stand before the chart is there.
 */
import { Suspense } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { useTranslate } from '~/core/translation/translate';
import { companyRules } from '~/data/companyRules';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { ProgressBar } from '~/shell/ui/display/ProgressBar';
import { loadUserSkills, selectUserSkills, skillPercent, type UserSkill } from '../skills';
import { useOwnLoad } from '../useOwnLoad';
import { Block } from './Block';
import { BlockBody } from './BlockBody';
import './BlockSkill.css';

/**
 * Imported on demand, so the chart's code is requested only once a learner has skills worth
 * drawing. The Suspense around it has no fallback and leaves its place empty meanwhile.
 */
const RadarChart = lazyScreen(() => import('~/shell/ui/charts/RadarChart'), 'RadarChart', {
  isOptional: true,
});

/**
 * Limit passed to shorten for the names around the chart; the list below prints names in full.
 */
const NAME_LENGTH = 23;

/** A chart with fewer than three skills, or without any points, would have no area. */
const hasShape = (skills: UserSkill[]) => skills.length >= 3 && skills.some(({ score }) => score > 0);

/** A chart of the learner's skills. */
export function BlockSkill({ title }: { title?: string }) {
  const t = useTranslate();
  const load = useOwnLoad('userSkill', loadUserSkills);
  // Hidden skills are dropped before anything is counted: five skills with three hidden leave two,
  // which gives a list but no chart.
  const skills = useAppSelector(selectUserSkills).filter(({ visible }) => visible);
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  // A customer without an entry in companyRules gives undefined here, and so gets shortened names.
  const isWhole = companyRules[customerId]?.hasLongSkillNames;

  const directionOf = (name: string) => (isWhole ? name : shorten(name, NAME_LENGTH));
  return (
    <Block customClass="BlockSkill" title={title ?? t('vyx.home.skills.title')} shortcuts="skills">
      <BlockBody
        load={load}
        isEmpty={skills.length === 0}
        notFound={<p className="BlockSkill__notfound">{t('vyx.home.skills.notfound')}</p>}
      >
        <div className="BlockSkill__body">
          {hasShape(skills) && (
            <div className="BlockSkill__radar">
              <Suspense>
                <RadarChart
                  values={skills.map((skill) => [directionOf(skill.name.toLowerCase()), skillPercent(skill)])}
                />
              </Suspense>
            </div>
          )}
          <ul className="BlockSkill__list">
            {skills.map((skill) => (
              <li key={skill.name}>
                <span>{skill.name}</span>
                <strong>{Math.round(skillPercent(skill))}%</strong>
                <ProgressBar percent={`${skillPercent(skill)}%`} label="" />
              </li>
            ))}
          </ul>
        </div>
      </BlockBody>
    </Block>
  );
}
