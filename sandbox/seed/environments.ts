import type { Environment, EnvironmentRecord, Member } from '../world/environments';
import { newEnvironment } from '../world/newEnvironment';
import { changeSetting } from '../world/settings';
import type { Track } from '../world/tracks';

/** A demo environment: its own facts, its tracks with their modules, and who takes part. */
export interface DemoEnvironment extends Partial<EnvironmentRecord> {
  competition_id: number;
  group_ids: number[];
  tracks: Record<string, string[]>;
  /** switches that differ from those of a new environment */
  switched?: Record<string, boolean>;
  members: Record<number, Partial<Member>>;
}

const DAY_MS = 24 * 60 * 60 * 1000;

/** Ids follow the environment's: track 2 of environment 201 is 20102, its third module 2010203. */
const tracksFrom = ({ competition_id, tracks }: DemoEnvironment): Track[] =>
  Object.entries(tracks).map(([description, modules], index) => {
    const track_id = competition_id * 100 + index + 1;
    return {
      record: {
        track_id,
        description,
        order: index + 1,
        status: true,
        type_id: 'lista',
        certificate_view_rule: 'all_rounds_approved',
        expand_list_height: false,
        expand_list_width: false,
      },
      rounds: modules.map((name, place) => ({ round_id: track_id * 100 + place + 1, name })),
    };
  });

export function demoEnvironment(demo: DemoEnvironment, now: Date): Environment {
  const { tracks, group_ids, switched = {}, members, ...own } = demo;
  const environment = newEnvironment(own, new Date(now.getTime() - 120 * DAY_MS));
  for (const [id, enabled] of Object.entries(switched)) changeSetting(environment.settings, id, { enabled });
  environment.tracks = tracksFrom(demo);
  environment.group_ids = group_ids;
  environment.members = Object.entries(members).map(([id, member]) => ({
    user_id: Number(id),
    competition_profile: 'jogador',
    is_initial: false,
    is_first_access: false,
    score: 0,
    total_attempts_performed: 0,
    total_attempts_reproved: 0,
    ...member,
  }));
  return environment;
}
