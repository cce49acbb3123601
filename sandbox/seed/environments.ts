import { addDays } from 'date-fns';
import { dateText } from '../kit/serviceDates';
import type { Activity } from '../world/activities';
import type { Environment, EnvironmentRecord, Material, Member, MenuItem } from '../world/environments';
import { newEnvironment } from '../world/newEnvironment';
import { newRound, newTrack } from '../world/newTrack';
import type { RewardPartners } from '../world/partners';
import type { Round } from '../world/rounds';
import { changeSetting } from '../world/settings';
import type { Track, TrackRecord } from '../world/tracks';
import type { Steps } from './past';
import { demoStore, type Shelf } from './shops';

/** A demo module: how it differs from an ordinary one, what is in it, and when it is open. */
export interface DemoRound extends Partial<Omit<Round, 'activities' | 'start_date' | 'end_date'>> {
  name: string;
  /** titles */
  activities?: string[];
  /** what colleagues have written to each other here: who, to whom, what, and the mark of a feedback */
  messages?: [from: number, to: number, text: string, scale?: number][];
  /** days from today; from 100 days ago to 90 days ahead when not given */
  open?: [from: number, to: number];
}

export interface DemoTrack extends Partial<TrackRecord> {
  description: string;
  rounds: DemoRound[];
  /** what people have done here, by person */
  steps?: Steps;
  /** how long ago; up to yesterday when not given */
  daysAgo?: number;
}

/** A demo environment: its own facts, its tracks with their modules, and who takes part. */
export interface DemoEnvironment extends Partial<EnvironmentRecord> {
  competition_id: number;
  complementary_materials?: Material[];
  group_ids: number[];
  tracks: DemoTrack[];
  /** switches that differ from those of a new environment; a text switches on with that value */
  switched?: Record<string, boolean | string>;
  /** changes and additions to the menus */
  menu_items?: MenuItem[];
  members: Record<number, Partial<Member>>;
  partners?: RewardPartners;
  /** tabs of its store */
  shelves?: Shelf[];
}

const idsOf = (titles: string[], activities: Activity[]) =>
  titles.map((title, index) => {
    const activity = activities.find((candidate) => candidate.title === title);
    if (!activity) throw new Error(`No activity is called ${title}.`);
    return { activity_id: activity.activity_id, order: index, weight: 1 };
  });

function roundFrom(demo: DemoRound, track_id: number, order: number, bank: Activity[], now: Date): Round {
  const { activities = [], messages, open: [from, to] = [-100, 90], ...own } = demo;
  return newRound(
    {
      round_id: track_id * 100 + order,
      track_id,
      order,
      start_date: dateText(addDays(now, from)),
      end_date: dateText(addDays(now, to)),
      activities: idsOf(activities, bank),
      ...own,
    },
    now,
  );
}

/** Ids follow the environment's: track 2 of environment 201 is 20102, its third module 2010203. */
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
