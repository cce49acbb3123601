/*
 * Chooses between two editors by whether the address belongs to a new activity: a catalogue from
 * which several activities are created at once, or a form for one stored course. The catalogue's
 * only value is the list of chosen courses, which goes to `createActivities` and
 * `placeActivities`. The form for a stored course shows the provider's address of it, but keeps
 * that field disabled.
 */
import { loadAluraCurseList } from '~/player/players/course/courseProvider';
import { recordEditor } from '../../../kit/editors/recordEditor';
import { useEditorAddress } from '../../../kit/editors/useEditorAddress';
import { ActivityFormTitle } from '../../ActivityFormTitle';
import { activityEditor } from '../../activityEditor';
import { activityNeeds } from '../../activityNeeds';
import { offersOf, prepareModule } from '../../placing';
import { Catalogue, type ChosenCourses } from './Catalogue';
import { createActivities, placeActivities } from './createActivities';

/**
 * Passed to `offersOf` and `prepareModule` in place of an activity's values, since this form holds
 * a list of courses and no single title.
 */
const NOTHING = { title: '' };

/** Creates one activity for each chosen course. */
const NewCourses = recordEditor({
  form: 'editorActivityAluraForm',
  entity: 'activityTypeAlura',
  param: 'activityId',
  path: 'activities/alura',
  needs: [
    ...activityNeeds,
    { entity: 'aluraCurseList', load: (customerId) => loadAluraCurseList(customerId) },
  ],
  // The form begins without courses, and `check` refuses to save such an empty list.
  read: (): ChosenCourses => ({ courses: [] }),
  start: { courses: [] },
  elements: [
    {
      component: Catalogue,
      names: { courses: 'vyx.admin.ActivityFormAlura.Selected' },
    },
  ],
  check: ({ courses }) => (courses.length ? undefined : 'vyx.admin.ActivityFormAlura.NoCurseSelected'),
  offers: (_, context) => offersOf(NOTHING, context),
  before: (_, context) => prepareModule(NOTHING, context),
  store: (_, chosen, context) => createActivities(chosen, context),
  // Placing is separate from creating, so it can fail when the activities exist already.
  also: (chosen, context) => [placeActivities(chosen, context)],
  successKey: 'vyx.admin.SussesSave.Alura',
  reload: ['competitionRound', 'competitionTracks'],
});

/** The provider's data about a course can't be changed here. */
const StoredCourse = activityEditor({
  type: 'alura',
  common: {
    title: { placeholder: 'vyx.admin.ActivityFormAlura.PlaceholderName' },
    statement: { placeholder: 'vyx.admin.ActivityFormAlura.PlaceholderStatement' },
    order: false,
    skill_id: { label: 'vyx.admin.editor.LabelSkill', help: 'vyx.admin.editor.LabelSkillHelp' },
    external_code: { help: 'vyx.admin.ActivityFormAlura.ExternalCodeHelp' },
    comments: false,
  },
  isGiven: true,
  successKey: 'vyx.admin.ActivityTypeAluraAction.EditSucess',
  basic: [
    {
      tab: 'basic',
      type: 'InputText',
      name: 'url',
      label: 'vyx.admin.ActivityFormAlura.ActivityLink',
      placeholder: 'vyx.admin.ActivityFormAlura.ActivityLink',
      disabled: true,
    },
  ],
  // A missing hint, link or statement becomes an empty text, while the other fields pass
  // unchanged. For example, a link of null is sent as ''.
  clean: ({ hint, link, statement, ...activity }) => ({
    ...activity,
    hint: hint ?? '',
    link: link ?? '',
    statement: statement ?? '',
  }),
});

/** For a new activity, the provider's catalogue; for a stored one, the form for its course. */
export default function ProviderCourseEditor() {
  const { isNew } = useEditorAddress('activityId');
  if (!isNew) return <StoredCourse />;
  return (
    <div className="ActivityFormAlura">
      <ActivityFormTitle />
      <NewCourses />
    </div>
  );
}
