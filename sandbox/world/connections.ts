import type { CourseProviderSettings } from '../../src/admin/connections/courseProvider';
import type { DirectoryCredentials, DirectoryTenant } from '../../src/admin/connections/directory';
import type { TeamsAppSettings } from '../../src/admin/connections/IntegrateTeamsSettings';
import type { SignInSettings } from '../../src/admin/connections/signIn';
import type { Instance, Platform } from './instance';
import type { StoredClient } from './scormPackages';

/** What a company's administrators have set up about other systems, beside the list of `platforms`. */
export interface Connections {
  /** by platform; whether they are on is told by the list */
  signIns?: Partial<Record<Platform['platform_id'], Omit<SignInSettings, 'status'>>>;
  directory?: Omit<DirectoryCredentials, 'status'>;
  tenant?: DirectoryTenant;
  apiClients?: StoredClient[];
  teams?: TeamsAppSettings;
  /** given to administrators who are about to authorise an account: each is good for one */
  meetingStates?: string[];
  courseProvider?: CourseProviderSettings;
}

export const connectionsOf = (instance: Instance): Connections => {
  instance.connections ??= {};
  return instance.connections;
};

/** Switches a platform of some kind on or off. */
export function changePlatform(instance: Instance, platform: Platform, isOn: boolean) {
  const others = instance.platforms.filter(({ platform_id }) => platform_id !== platform.platform_id);
  instance.platforms = isOn ? [...others, platform] : others;
}

export const findPlatform = ({ platforms }: Instance, id: string) =>
  platforms.find(({ platform_id }) => platform_id === id);
