import type { CourseProviderSettings } from '../../src/admin/connections/courseProvider';
import type { DirectoryCredentials, DirectoryTenant } from '../../src/admin/connections/directory';
import type { TeamsAppSettings } from '../../src/admin/connections/IntegrateTeamsSettings';
import type { SignInSettings } from '../../src/admin/connections/signIn';
import type { Instance, Platform } from './instance';
import type { StoredClient } from './scormPackages';

/**
 * Settings of the outside systems that a company connects, such as sign-in providers. `Instance.platforms`
 * tells which of the systems are switched on.
 */
export interface Connections {
  /** Settings of each sign-in provider, by its platform id. */
  signIns?: Partial<Record<Platform['platform_id'], Omit<SignInSettings, 'status'>>>;
  directory?: Omit<DirectoryCredentials, 'status'>;
  tenant?: DirectoryTenant;
  apiClients?: StoredClient[];
  teams?: TeamsAppSettings;
  /**
   * Single-use codes by which the service recognises a company when an administrator returns from signing in
   * at a meeting service.
   */
  meetingStates?: string[];
  courseProvider?: CourseProviderSettings;
}

export const connectionsOf = (instance: Instance): Connections => {
  instance.connections ??= {};
  return instance.connections;
};

export function changePlatform(instance: Instance, platform: Platform, isOn: boolean) {
  const others = instance.platforms.filter(({ platform_id }) => platform_id !== platform.platform_id);
  instance.platforms = isOn ? [...others, platform] : others;
}

export const findPlatform = ({ platforms }: Instance, id: string) =>
  platforms.find(({ platform_id }) => platform_id === id);
