/*
 * Defines two administrator profiles limited by group, and the keys for signing up from outside.
 * `GROUP_PROFILES` is exported apart from the profiles so that accounts can refer to the same ids.
 */
import { REPORTS } from '../../reports/reports';
import type { StoredKey } from '../../world/registerKeys';
import { adminProfile } from '../adminProfiles';

/**
 * Limits the first profile and fills the first key, so both always mean the same group.
 */
const SHOPS = 12;

/** Ids of administrator profiles whose permissions apply only to some groups. */
export const GROUP_PROFILES = { shops: 6, ownGroups: 7 };

/**
 * In the second profile, `permissions` follows the spread and so overrides what `adminProfile` may
 * have set. Its report is picked by position, the eighth in `REPORTS`: reordering that list
 * changes the report, and a shorter list throws on loading.
 */
export const AURORA_PROFILES = [
  {
    ...adminProfile(GROUP_PROFILES.shops, 'Pessoas das cafeterias', [
      'UserManagement',
      'GroupManagement',
      'AttemptManagement',
      'AppManagement',
    ]),
    profile_group_access_type_id: 'specific_groups' as const,
    groups: [{ group_id: SHOPS }],
    allow_viewing_entities_without_group: false,
  },
  {
    ...adminProfile(GROUP_PROFILES.ownGroups, 'Pessoas do próprio grupo', ['UserManagement']),
    permissions: [
      { permission_id: 'UserManagement' as const },
      { permission_id: 'ReportManagement' as const, children: [REPORTS[7]!.guid_report] },
    ],
    profile_group_access_type_id: 'group_structure_top_down' as const,
    allow_viewing_entities_without_group: false,
  },
];

/** Keys for people who sign up on a shop's own site. The second key is switched off. */
export const AURORA_KEYS: StoredKey[] = [
  {
    register_key_id: '4f0c2a9e-6d1b-4c55-9a37-1b2e8d7f6a01',
    status: true,
    competitions: [{ competition_id: 202, groups: [{ group_id: SHOPS }], tracks: [{ track_id: 20201 }] }],
  },
  {
    register_key_id: '9b7de310-2f64-47c8-8e0a-5c3f1a9d4b02',
    status: false,
    competitions: [{ competition_id: 203, groups: [{ group_id: 11 }], tracks: [{ track_id: 20301 }] }],
  },
];
