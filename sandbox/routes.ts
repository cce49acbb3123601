import { accountRequests } from './api/account';
import { authenticatorApp } from './api/authenticatorApp';
import { environments } from './api/environments';
import { fileRequests } from './api/fileRequests';
import { instanceInfo } from './api/instanceInfo';
import { onboarding } from './api/onboarding';
import { secondFactor } from './api/secondFactor';
import { selfRegistration } from './api/selfRegistration';
import { signInRequests } from './api/signIn';
import { tracks } from './api/tracks';
import { userRecords } from './api/userRecords';
import { users } from './api/users';
import type { Family } from './kit/family';
import { labels } from './legacy/labels';
import { pages } from './legacy/pages';

/** Every resource family that the sandbox serves. */
export const FAMILIES: Family[] = [
  instanceInfo,
  signInRequests,
  secondFactor,
  authenticatorApp,
  accountRequests,
  users,
  userRecords,
  selfRegistration,
  onboarding,
  environments,
  tracks,
  fileRequests,
  labels,
  pages,
];
