import { addDays } from 'date-fns';
import { dateText } from '../kit/serviceDates';
import type { Activity } from '../world/activities';
import type { Environment, EnvironmentRecord, Material, Member, MenuItem } from '../world/environments';
import { newEnvironment } from '../world/newEnvironment';
import { newRound, newTrack } from '../world/newTrack';
import type { RewardPartners } from '../world/partners';
import type { Goal, Round } from '../world/rounds';
import { changeSetting } from '../world/settings';
import type { Track, TrackRecord } from '../world/tracks';
import type { Steps } from './past';
import { demoStore, type Shelf } from './shops';

/** A demo module. Other fields have the values of a new module. */
export interface DemoRound extends Partial<Omit<Round, 'activities' | 'start_date' | 'end_date' | 'goal'>> {
  name: string;
  /** Titles of the activities. */
  activities?: string[];
  /** Messages between colleagues: sender, recipient, text, and the rating if the message is feedback. */
  messages?: [from: number, to: number, text: string, scale?: number][];
  /** An individual goal. `counted` tells how much each person has achieved, keyed by user id. */
  goal?: Goal & { counted: Record<number, number> };
  /** Start and end in days from today; [-100, 90] by default. */
  open?: [from: number, to: number];
}

export interface DemoTrack extends Partial<TrackRecord> {
  description: string;
  rounds: DemoRound[];
  /** Progress of people, keyed by user id. */
  steps?: Steps;
  /** Days since the last progress; 0 by default. */
  daysAgo?: number;
}

/** A demo environment. Other fields have the values of a new environment. */
export interface DemoEnvironment extends Partial<EnvironmentRecord> {
  competition_id: number;
  complementary_materials?: Material[];
  group_ids: number[];
  tracks: DemoTrack[];
  /**
   * Settings that differ from the defaults: `true`, `false`, or a text to enable a setting with this value.
   */
  switched?: Record<string, boolean | string>;
  /** Additional menu items. */
  menu_items?: MenuItem[];
  members: Record<number, Partial<Member>>;
  partners?: RewardPartners;
  /** Tabs of the store with their items. */
  shelves?: Shelf[];
}

const idsOf = (titles: string[], activities: Activity[]) =>
  titles.map((title, index) => {
    const activity = activities.find((candidate) => candidate.title === title);
    if (!activity) throw new Error(`No activity is called ${title}.`);
    return { activity_id: activity.activity_id, order: index, weight: 1 };
  });

function roundFrom(demo: DemoRound, track_id: number, order: number, bank: Activity[], now: Date): Round {
  const { activities = [], messages, goal, open: [from, to] = [-100, 90], ...own } = demo;
  return newRound(
    {
      round_id: track_id * 100 + order,
      track_id,
      order,
      start_date: dateText(addDays(now, from)),
      end_date: dateText(addDays(now, to)),
      activities: idsOf(activities, bank),
      goal: goal && { target: goal.target },
      ...own,
    },
    now,
  );
}

/**
 * Ids start with that of the environment: track 2 of environment 201 is 20102, and its third module 2010203.
 */
const tracksFrom = ({ competition_id, tracks }: DemoEnvironment, bank: Activity[], now: Date): Track[] =>
  tracks.map(({ rounds, steps, daysAgo, ...own }, index) => {
    const track_id = competition_id * 100 + index + 1;
    return {
      record: newTrack({ track_id, competition_id, order: index + 1, is_main: index === 0, ...own }),
      rounds: rounds.map((round, place) => roundFrom(round, track_id, place + 1, bank, now)),
    };
  });

export function demoEnvironment(demo: DemoEnvironment, bank: Activity[], now: Date): Environment {
  const {
    tracks,
    group_ids,
    switched = {},
    members,
    menu_items = [],
    complementary_materials = [],
    partners,
    shelves,
    ...own
  } = demo;
  const environment = newEnvironment(own, addDays(now, -120));
  for (const [id, value] of Object.entries(switched)) {
    changeSetting(
      environment.settings,
      id,
      typeof value === 'string' ? { enabled: true, value } : { enabled: value },
    );
  }
  environment.complementary_materials = complementary_materials;
  environment.menu_items.push(...menu_items);
  environment.tracks = tracksFrom(demo, bank, now);
  environment.group_ids = group_ids;
  environment.partners = partners;
  if (shelves) environment.store = demoStore(demo.competition_id, shelves);
  environment.members = Object.entries(members).map(([id, member]) => ({
    user_id: Number(id),
    competition_profile: 'jogador',
    is_initial: false,
    is_first_access: false,
    notifications_seen_at: null,
    ...member,
  }));
  return environment;
}
