import { createSelector } from '@reduxjs/toolkit';
import { selectCompetitionSettings, selectInstanceSettings } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import type { CompetitionSettingId, InstanceSettingId } from '~/data/settingIds';
import type { Place } from '../places';

interface ChannelRow {
  place: Place;
  /** Translation key of the channel's name. */
  label: string;
  icon: string;
  /**
   * The setting of the environment, and the setting of the company, that show the link. One of them is
   * enough.
   */
  ofEnvironment: CompetitionSettingId;
  ofInstance?: InstanceSettingId;
}

const CHANNELS: ChannelRow[] = [
  {
    place: 'directChannel',
    label: 'vyx.track.directchannel',
    icon: 'comments',
    ofEnvironment: 'enable_posts_by_competition_on_direct_channel',
    ofInstance: 'enable_direct_channel',
  },
  { place: 'blog', label: 'vyx.track.blog', icon: 'book-open', ofEnvironment: 'enable_blog' },
  {
    place: 'bestPractices',
    label: 'vyx.track.bestpracticeschannel',
    icon: 'comments',
    ofEnvironment: 'enable_best_practices_channel',
  },
];

/** The environment's channels for discussions, as far as its settings show them. */
export const selectTrackMenuChannels = createSelector(
  [(state: StoreState) => selectCompetitionSettings(state), selectInstanceSettings],
  (environment, instance) =>
    CHANNELS.filter(
      ({ ofEnvironment, ofInstance }) =>
        environment[ofEnvironment]?.enabled || (ofInstance && instance[ofInstance]?.enabled),
    ),
);
