/*
 * Derives from one table, `GIVES`, which rights an administrator's permissions give. `allow`
 * expands each permission through `givenBy` and looks for the wanted right in the result. A
 * permission counts as a right itself, so callers can ask for 'UserManagement' as well as for
 * 'user/edit'. The `Right` type comes from the same table, so a misspelt right doesn't compile,
 * and a new `PermissionId` needs an entry here, even an empty one.
 */
import type { PermissionId } from '../../src/data/permissionEditorCommands';

/**
 * The rights that each permission of an administrator gives. The application has its own table,
 * `src/data/permissionEditorCommands.ts`: if that one is wrong, requests are refused here.
 */
const GIVES = {
  AccessKeyManagement: [],
  AchievementManagement: [],
  AcknowledgementManagement: ['AcknowledgementEmbbeded'],
  ActivityManagement: ['activity/edit'],
  AppManagement: ['RegisterKey/all', 'RegisterKey/add'],
  AttemptManagement: [],
  ChartReport: ['chart/home'],
  ConfigurationManagement: [
    'instance/edit',
    'instance/manageColors/edit',
    'language/all',
    'EditAcceptanceTerm',
    'EditPrivacyPolicy',
  ],
  ExemptionManagement: ['exemptionList/all'],
  ExportView: ['report/all', 'report/view'],
  CertificateManagement: ['certificate/edit', 'certificate/print'],
  GameManagement: [
    'smartWizard',
    'competition/addTemplate',
    'competition/edit',
    'track/edit',
    'round/all',
    'skill/edit',
    'blog/edit',
    'matcomp/edit',
    'category/edit',
    'wiki/edit',
    'label/edit',
    'customGroupRanking/edit',
    'allowList/all',
    'attributesGroups/all',
    'authorizationTotp/all',
    'manageRecertification/all',
  ],
  GameRuleManagement: [],
  GroupManagement: ['group/edit'],
  ImportData: ['import/all', 'importQueue/all'],
  LogoManagement: ['theme/edit'],
  MyAccount: [],
  MyAppsManagement: [
    'integrateEmbbeded',
    'integrate/ad/all',
    'integrate/alura/all',
    'integrate/customLogin/all',
    'integrate/externalPlugins/all',
    'integrate/freshchat/all',
    'integrate/google/all',
    'integrate/microsoft/all',
    'integrate/orvane/all',
    'integrate/scorm',
    'integrate/teams/all',
    'integrate/teams/settings',
    'integrate/zoom/all',
  ],
  NotificationManagement: ['notification/all', 'notification/edit'],
  PermissionManagement: [
    'adminProfile/all',
    'adminProfile/add',
    'adminProfile/edit',
    'bin/all',
    'targetAudience/all',
    'targetAudience/edit',
  ],
  ProfileManagement: [],
  RecurrentRoundManagement: [],
  ReportManagement: ['report/all', 'report/view', 'reportFilter/all'],
  ScoreManagement: [],
  SystemEmailManagement: [],
  UserManagement: ['user/all', 'user/edit'],
  UserManagementAdminProfile: [],
  AnalyticsView: ['analytics/home'],
  ItemStoreManagement: [],
  KordexActivityManagement: [],
} as const satisfies Record<PermissionId, readonly string[]>;

/** Permissions that also give the rights listed in `OTHER_SETTINGS`. */
const OF_OTHER_SETTINGS: PermissionId[] = [
  'AcknowledgementManagement',
  'AppManagement',
  'ExemptionManagement',
  'ImportData',
  'ItemStoreManagement',
  'LogoManagement',
  'MyAppsManagement',
  'NotificationManagement',
  'PermissionManagement',
  'SystemEmailManagement',
];
/**
 * `as const` keeps the exact strings, which `Right` needs for its union. ConfigurationManagement
 * gives the first three through its own entry in `GIVES`, but not the last one, because it isn't
 * in `OF_OTHER_SETTINGS`.
 */
const OTHER_SETTINGS = [
  'language/all',
  'EditAcceptanceTerm',
  'EditPrivacyPolicy',
  'orvaneAdministrator/all',
] as const;

/**
 * `Object.keys` returns plain strings. The cast holds because `satisfies` makes the compiler
 * accept exactly the ids in `PermissionId` as keys.
 */
export const ALL_PERMISSIONS = Object.keys(GIVES) as PermissionId[];

/** A permission, or the name of the administration screen that it opens. */
export type Right = PermissionId | (typeof GIVES)[PermissionId][number] | (typeof OTHER_SETTINGS)[number];

/**
 * The set drops repeated rights: 'report/all', for example, comes from both ExportView and
 * ReportManagement.
 */
export const ALL_RIGHTS: Right[] = [
  ...new Set([...ALL_PERMISSIONS, ...Object.values(GIVES).flat(), ...OTHER_SETTINGS]),
];

/**
 * AppManagement, for example, yields seven rights: itself, its two entries in `GIVES` and the four
 * in `OTHER_SETTINGS`. ItemStoreManagement has an empty entry but still yields five, and
 * AchievementManagement yields only itself.
 */
const givenBy = (permission: PermissionId): readonly Right[] => [
  permission,
  ...GIVES[permission],
  ...(OF_OTHER_SETTINGS.includes(permission) ? OTHER_SETTINGS : []),
];

/**
 * One permission that gives the right is enough; an empty list gives none.
 */
export const allow = (permissions: PermissionId[], right: Right) =>
  permissions.some((permission) => givenBy(permission).includes(right));
