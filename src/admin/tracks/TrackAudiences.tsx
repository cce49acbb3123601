/*
 * Shows target audiences as a paged list inside the track editor, with each row set up to open the
 * audience's own editor. The rows come from the store's targetAudiences, which this component
 * reads but doesn't load, so the form around it has to load them.
 */
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { InstanceFormGroupTitle } from '../kit/form/InstanceFormGroupTitle';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';

const COLUMNS = {
  targetAudienceId: { label: '#' },
  name: { label: 'vyx.admin.TrackFormV2.AudienceName' },
};
/**
 * One object for all renders, so the list gets the same filters reference each time; a literal in
 * the JSX would be a new object on each render.
 */
const NO_FILTERS = {};

/** The target audiences whose people get the open track. */
export function TrackAudiences() {
  const audiences = useAppSelector((state) => selectResults(state, 'targetAudiences'));
  return (
    <EditorDefaultList
      label="vyx.admin.TargetAudienceList.TargetAudience"
      plural="vyx.admin.TargetAudienceList.TargetAudiences"
      command="targetAudience/all"
      testId="TrackAudiences"
      id="targetAudienceId"
      name="name"
      columns={COLUMNS}
      rows={audiences}
      isPaged
      edit={{ command: 'targetAudience/edit', params: { targetAudienceId: 'targetAudienceId' } }}
      beforeList={
        audiences.length > 0 && (
          <InstanceFormGroupTitle
            heading="vyx.admin.TrackFormV2.TargetAudience"
            subtitle="vyx.admin.TrackFormV2.ListOfTargetAudiencesLinked"
          />
        )
      }
      filters={NO_FILTERS}
      changeFilters={() => {}}
    />
  );
}
