/*
 * Draws the content of a template as nested lists: tracks, their modules, a row with the number of
 * activities, and below it the activities themselves. The same row component serves for each
 * level, and a level is nested by passing its rows as children of the row above. It holds no state
 * and shows just what the details request returned.
 */
import type { ReactNode } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { activityTypeLabel } from '~/data/activityTypeTable';
import { Icon, type IconName } from '~/shell/ui/display/Icon';
import { textOf } from '../../kit/texts';
import type { TemplateDetails } from './templates';
import './TemplatePreview.css';

interface NodeProps {
  icon: IconName;
  /** what the row stands for, such as a track; missing if the title says so */
  kind?: string;
  title: string;
  /** the modules of a track, or the activities of a module */
  children?: ReactNode;
}

/**
 * The inner list appears when children are given. An activity passes none and so ends the nesting,
 * while an empty array is truthy in JavaScript: a module without activities still gets an empty
 * list below its count.
 */
const Node = ({ icon, kind, title, children }: NodeProps) => (
  <li>
    <div className="SmartWizardReviewMenuItem__menuItem">
      <span className="SmartWizardReviewMenuItem__type">
        <Icon name={icon} />
      </span>
      <div className="SmartWizardReviewMenuItem__title">
        {kind}
        <span className="SmartWizardReviewMenuItem__subtitle">{title}</span>
      </div>
    </div>
    {children && <ul>{children}</ul>}
  </li>
);

/** Shows the tracks, modules and activities that a copy will contain. */
export function TemplatePreview({ tracks }: Pick<TemplateDetails, 'tracks'>) {
  const t = useTranslate();
  // Takes the length from the array and chooses the word by it: 1 uses the key ending in Activity,
  // while 0 and 3 both use the one ending in Activities.
  const countOf = ({ length }: unknown[]) =>
    `${length} ${t(`vyx.admin.SmartWizardReviewMenu.${length === 1 ? 'Activity' : 'Activities'}`)}`;
  return (
    <ul className="SmartWizardReviewMenu">
      {tracks.map(({ track_id, track_description, rounds }) => (
        <Node
          key={track_id}
          icon="map"
          kind={t('vyx.admin.SmartWizardReviewMenu.Track')}
          title={track_description}
        >
          {rounds.map(({ round_id, round_name, activities }) => (
            <Node
              key={round_id}
              icon="bullseye"
              kind={t('vyx.admin.SmartWizardReviewMenu.Module')}
              title={round_name}
            >
              <Node icon="tasks" title={countOf(activities)}>
                {activities.map(({ activity_id, activity_title, activity_type_id }) => (
                  <Node
                    key={activity_id}
                    icon="file"
                    kind={textOf(t, activityTypeLabel(activity_type_id))}
                    title={activity_title}
                  />
                ))}
              </Node>
            </Node>
          ))}
        </Node>
      ))}
    </ul>
  );
}
