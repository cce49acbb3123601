/*
 * Collects the request handlers of the sandbox, grouped in families, into the single array
 * FAMILIES. The file has no logic of its own: each family is defined in its own module under api
 * or legacy, and only the type Family is shared between them here. Importing a module isn't enough
 * to make it part of the array, so a new family needs both an import and an entry. Every family
 * imported here is listed exactly once.
 */
import { accountRequests } from './api/account';
import { achievements } from './api/achievements';
import { activities } from './api/activities';
import { activityTemplates } from './api/activityTemplates';
import { additionalFields } from './api/additionalFields';
import { adhesion } from './api/adhesion';
import { administeredPeople } from './api/administeredPeople';
import { adminProfiles } from './api/adminProfiles';
import { allowList } from './api/allowList';
import { analytics } from './api/analytics';
import { attempts } from './api/attempts';
import { authenticatorApp } from './api/authenticatorApp';
import { authoringTool } from './api/authoringTool';
import { blog } from './api/blog';
import { blogEditing } from './api/blogEditing';
import { board } from './api/board';
import { boardTopics } from './api/boardTopics';
import { branding } from './api/branding';
import { certificates } from './api/certificates';
import { colleagueMessages } from './api/colleagueMessages';
import { comments } from './api/comments';
import { companySignIns } from './api/companySignIns';
import { connections } from './api/connections';
import { courseProvider } from './api/courseProvider';
import { courses } from './api/courses';
import { customRankings } from './api/customRankings';
import { deviceCopies } from './api/deviceCopies';
import { downloadLogs } from './api/downloadLogs';
import { editedPeople } from './api/editedPeople';
import { environments } from './api/environments';
import { exemptions } from './api/exemptions';
import { fileRequests } from './api/fileRequests';
import { forms } from './api/forms';
import { groups } from './api/groups';
import { home } from './api/home';
import { imports } from './api/imports';
import { instanceInfo } from './api/instanceInfo';
import { learners } from './api/learners';
import { legalTexts } from './api/legalTexts';
import { liveClasses } from './api/liveClasses';
import { materials } from './api/materials';
import { meetingAccounts } from './api/meetingAccounts';
import { messages } from './api/messages';
import { minigames } from './api/minigames';
import { moduleLists } from './api/moduleLists';
import { network } from './api/network';
import { onboarding } from './api/onboarding';
import { outside } from './api/outside';
import { partners } from './api/partners';
import { providers } from './api/providers';
import { questionGroups } from './api/questionGroups';
import { rankings } from './api/rankings';
import { recertifications } from './api/recertifications';
import { registerKeys } from './api/registerKeys';
import { reportFilters } from './api/reportFilters';
import { reports } from './api/reports';
import { roundActivities } from './api/roundActivities';
import { roundRecords } from './api/roundRecords';
import { scormPackages } from './api/scormPackages';
import { search } from './api/search';
import { secondFactor } from './api/secondFactor';
import { selfRegistration } from './api/selfRegistration';
import { signInRequests } from './api/signIn';
import { skills } from './api/skills';
import { storeRecords } from './api/store';
import { targetAudiences } from './api/targetAudiences';
import { themes } from './api/themes';
import { tracks } from './api/tracks';
import { training } from './api/training';
import { userRecords } from './api/userRecords';
import { users } from './api/users';
import type { Family } from './kit/family';
import { environmentAchievements } from './legacy/achievements';
import { autoRegister } from './legacy/autoRegister';
import { avatars } from './legacy/avatars';
import { challenges } from './legacy/challenges';
import { goals } from './legacy/goals';
import { labels } from './legacy/labels';
import { notifications } from './legacy/notifications';
import { pages } from './legacy/pages';
import { groupRankings } from './legacy/rankings';
import { rounds } from './legacy/rounds';
import { store } from './legacy/store';
import { learnerTracks } from './legacy/tracks';
import { uploads } from './legacy/uploads';

/**
 * The entries have an order of their own, not the alphabetical one of the imports, and families
 * from legacy stand among those from api. Sorting the array would therefore change the order in
 * which it is walked. Some names are close to each other and easy to confuse: rankings, tracks and
 * achievements come from api, while groupRankings, learnerTracks and environmentAchievements come
 * from modules of the same names in legacy. For the store it is the other way round, as
 * storeRecords is the one from api and store the one from legacy. The element type makes the
 * compiler reject an entry that isn't a Family.
 */
export const FAMILIES: Family[] = [
  instanceInfo,
  signInRequests,
  secondFactor,
  authenticatorApp,
  authoringTool,
  accountRequests,
  companySignIns,
  providers,
  users,
  userRecords,
  selfRegistration,
  onboarding,
  outside,
  environments,
  exemptions,
  themes,
  tracks,
  certificates,
  customRankings,
  deviceCopies,
  downloadLogs,
  network,
  training,
  activities,
  activityTemplates,
  learners,
  home,
  rankings,
  roundRecords,
  roundActivities,
  questionGroups,
  search,
  attempts,
  colleagueMessages,
  comments,
  board,
  boardTopics,
  blog,
  blogEditing,
  branding,
  materials,
  messages,
  forms,
  liveClasses,
  meetingAccounts,
  connections,
  scormPackages,
  courseProvider,
  courses,
  skills,
  storeRecords,
  achievements,
  allowList,
  legalTexts,
  minigames,
  moduleLists,
  administeredPeople,
  adminProfiles,
  recertifications,
  registerKeys,
  reports,
  reportFilters,
  imports,
  analytics,
  adhesion,
  autoRegister,
  targetAudiences,
  editedPeople,
  groups,
  additionalFields,
  fileRequests,
  labels,
  pages,
  avatars,
  learnerTracks,
  groupRankings,
  rounds,
  uploads,
  challenges,
  goals,
  notifications,
  environmentAchievements,
  partners,
  store,
];
