/*
 * Lets people narrow the provider's courses and writes the chosen ones into the form's courses
 * field. The list comes from the store, while the filter and the number of cards drawn are local
 * state. The found courses are cut to that number, grouped by school and formation, and drawn as
 * cards. Choices live in the form, apart from the search result, so they stay when the filter
 * changes.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { useController } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { type ProviderCourse, selectAluraCourseList } from '~/player/players/course/courseProvider';
import { useEndInReach } from '~/shell/ui/behaviour/useEndInReach';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { useEditorHost } from '../../../kit/host/editorHost';
import { AluraCard } from './AluraCard';
import './Catalogue.css';
import { FilterAlura } from './FilterAlura';
import {
  type CourseFilter,
  filterCourses,
  firstCourses,
  groupCourses,
  isNarrow,
  WHOLE_CATALOGUE,
} from './filterCourses';

export interface ChosenCourses {
  /** in the order of choosing */
  courses: ProviderCourse[];
}

/**
 * Number of cards drawn at first, and added whenever people scroll to the end: a search may find thousands.
 */
const PORTION = 60;

/** The course provider's catalogue, in which people can choose several courses. */
export function Catalogue() {
  const t = useTranslate();
  const all = useAppSelector(selectAluraCourseList);
  const { field } = useController<ChosenCourses, 'courses'>({ name: 'courses' });
  const [filter, setFilter] = useState<CourseFilter>(WHOLE_CATALOGUE);
  const [drawn, setDrawn] = useState(PORTION);
  // Sets the number from the given count instead of adding to the present one, so two calls with
  // 60 both give 120, not 180.
  const drawMore = useCallback((count: number) => setDrawn(count + PORTION), []);
  const endRef = useEndInReach(drawn, drawMore);
  // Undefined means that the filter isn't narrow enough to search, which differs from a search
  // that finds nothing; renderCourses has a message for each. The memo avoids filtering again when
  // only a choice or the number drawn changes.
  const found = useMemo(() => (isNarrow(filter) ? filterCourses(all, filter) : undefined), [all, filter]);
  useFoundCount(found?.length, JSON.stringify(filter));
  const chosen = field.value;
  const hasChosen = chosen.length > 0;
  const { blockConfirm } = useEditorHost();
  // While nothing is chosen, confirming is blocked. The result of blockConfirm serves as the
  // effect's cleanup, which React runs once a course is chosen or the catalogue goes away.
  useEffect(() => (hasChosen ? undefined : blockConfirm()), [hasChosen, blockConfirm]);

  const isChosen = ({ id }: ProviderCourse) => chosen.some((course) => course.id === id);
  // Compares ids rather than objects, so a course loaded anew still counts as chosen. New choices
  // go to the end, because the activities are later placed in the module in this order.
  const toggle = (course: ProviderCourse) =>
    field.onChange(isChosen(course) ? chosen.filter(({ id }) => id !== course.id) : [...chosen, course]);

  function renderCourses() {
    if (all.length === 0 || found?.length === 0) {
      return <MessageAlert>{t('vyx.admin.ActivityFormAlura.NoCursesShow')}</MessageAlert>;
    }
    if (!found) return <MessageAlert>{t('vyx.admin.ActivityFormAlura.NoFilterSelected')}</MessageAlert>;
    // Cutting comes before grouping, so the limit counts courses and not schools.
    return groupCourses(firstCourses(found, drawn)).map(({ school, formations }) => (
      <section key={school} className="AluraGroupCard">
        <h2 className="AluraGroupCard__school">{school}</h2>
        {formations.map(([formation, courses]) => (
          <section key={formation}>
            <h3 className="AluraGroupCard__formation">{formation}</h3>
            <ul className="AluraGroupCard__cards">
              {courses.map((course) => (
                <AluraCard
                  key={course.id}
                  course={course}
                  isSelected={isChosen(course)}
                  onToggle={() => toggle(course)}
                />
              ))}
            </ul>
          </section>
        ))}
      </section>
    ));
  }
  return (
    <div className="AluraCatalogue">
      <FilterAlura
        courses={all}
        filter={filter}
        onChange={(next) => {
          setFilter(next);
          // Starts again with the first portion. Otherwise a new search after long scrolling would
          // draw hundreds of cards at once.
          setDrawn(PORTION);
        }}
      />
      {hasChosen && (
        <section aria-label={t('vyx.admin.ActivityFormAlura.Selected')} className="AluraCatalogue__chosen">
          <h2 className="text-md">
            {t('vyx.admin.ActivityFormAlura.Selected')} ({chosen.length})
          </h2>
          {chosen.map((course) => (
            <Button
              key={course.id}
              look="outlined"
              size="tiny"
              icon="times"
              clickHandler={() => toggle(course)}
            >
              {course.name}
            </Button>
          ))}
        </section>
      )}
      {renderCourses()}
      {found && found.length > drawn && <div ref={endRef} />}
    </div>
  );
}
