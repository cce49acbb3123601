/**
 * Names of every kind of server data that the store keeps. The suffix `__inEditor` marks the copy that an
 * administration screen loads and edits, beside the copy that learners see; `__inList` that of a list, which may be
 * searched while the screen around it knows them all.
 */

/** Responses of these survive a restart, so that their screens open offline. */
export const PERSISTED_ENTITY_NAMES = [
  'acknowledgement',
  'answer',
  'acceptanceTerm',
  'acceptanceTerm__inEditor',
  'privacyPolicy',
  'attributes',
  'aluraCurseList',
  'aluraIsIntegrate',
  'attributeGroups',
  'attributesGroups',
  'attempt',
  'attempts',
  'blogPostsBestPractices',
  'certificates',
  'competition',
  'competitions',
  'competitionsDecentralize',
  'competitionAchievements',
  'competitionCustomBackground',
  'competitionMenuItems',
  'competitionRankingGroups',
  'competitionRankingGroupUsers',
  'competitionRankingIndividual',
  'competitionRound',
  'competitionRoundAnswer',
  'competitionRoundClosed',
  'competitionRoundRecurrent',
  'competitionSettings',
  'competitionStoreItemsUser',
  'competitionTracks',
  'complementaryMaterials',
  'complementaryMaterialsAll',
  'customGroupRanking',
  'customGroupRanking__inEditor',
  'customGroupRankingsGroups',
  'customGroupRankingsGroups__inEditor',
  'customGroupRankings',
  'customGroupRankings__inEditor',
  'emailVaribles',
  'notificationLog',
  'notificationMessage',
  'notificationMessages',
  'generalRanking',
  'generalRankingUser',
  'installationDownload',
  'instanceCustomCss',
  'instanceCustomJs',
  'instanceAvatarItems',
  'instanceColors',
  'instanceLogo',
  'instanceSettings',
  'labels',
  'languages',
  'track__inEditor',
  'tracks',
  'tracks__inEditor',
  'tracks__all',
  'tracksTemplates__all',
  'tracks__homemain',
  'trackLibraries',
  'tracksRelatedToRound',
  'user',
  'userAchievement',
  'userCertificates',
  'userCompetition',
  'userCompetitions',
  'userHistorySummaryDetails',
  'userNotifications',
  'userPermissions',
  'userProfile',
  'usersBin',
  'usersCompetitionRound',
  'userSkill',
  'userRelated',
  'userAttribute',
  'wiki',
  'wikiSubjects',
  'wikiTypes',
] as const;

/** Responses of these are kept for the life of the page alone. */
type MemoryEntityName =
  | 'authorizedUsersTotp'
  | 'microsoftSignIn'
  | 'googleSignIn'
  | 'ownSignInPage'
  | 'activeDirectoryCredentials'
  | 'directoryTenant'
  | 'courseProviderSettings'
  | 'courseTokenTests'
  | 'teamsSettings'
  | 'teamsAccounts'
  | 'zoomAccounts'
  | 'apiClients'
  // Holds the company's customer token, with which anybody could act for it: it never stays on a device.
  | 'importData'
  | 'achievement'
  | 'achievements'
  | 'acknowledgement__inEditor'
  | 'activities'
  | 'activityAccess'
  | 'activitiesRelationships'
  | 'activityComments'
  | 'activityComments__inEditor'
  | 'activityTemplates'
  | 'activityTypeDissertative'
  | 'activityTypeIndividualGoal'
  | 'activityTypeInformative'
  | 'activityTypeReading'
  | 'activityTypeLudicHtml'
  | 'activityTypeAcknowledgement'
  | 'activityTypeCertificate'
  | 'activityTypeExternal'
  | 'activityTypeMultipleChoice'
  | 'activityTypeMinigame'
  | 'activityTypeInperson'
  | 'activityTypeQrcodeInperson'
  | 'activityTypeModeratedUpload'
  | 'activityTypeScorm'
  | 'activityTypeYoutube'
  | 'activityTypeMicrosoftStream'
  | 'activityTypeLive'
  | 'activityTypeAutomaticDissertative'
  | 'activityTypeVimeo'
  | 'activityTypeAlura'
  | 'activityTypeVideo'
  | 'activityTypePodcast'
  | 'activityUploadFiles'
  | 'activityTypeMultipleAnswers'
  | 'activityTypeMultipleAnswersSearch'
  | 'activityTypeMultipleChoiceSearch'
  | 'activityTypeTrueOrFalse'
  | 'activityTypeSimulator'
  | 'activityTypeZoom'
  | 'activityTypeTeams'
  | 'activityTypeForm'
  | 'activityTypeKordex'
  | 'adminPermissions'
  | 'allowList'
  | 'analyticsAccess'
  | 'analyticsAccessDetail'
  | 'analyticsAccessLog'
  | 'analyticsAccessLogDetail'
  | 'analyticsParticipation'
  | 'analyticsParticipationDetail'
  | 'analyticsPerformance'
  | 'analyticsPerformanceDetail'
  | 'analyticsPerformancePending'
  | 'analyticsPerformancePendingDetail'
  | 'analyticsEngagement'
  | 'analyticsEngagementDetail'
  | 'analyticsHours'
  | 'analyticsHoursDetail'
  | 'analyticsCompetitionAccess'
  | 'analyticsCompetitionAccessDetail'
  | 'analyticsUsersEngagement'
  | 'analyticsUsersEngagementDetail'
  | 'analyticsDeviceAccesses'
  | 'analyticsDeviceAccessesDetail'
  | 'analyticsEngagementExecution'
  | 'analyticsEngagementExecutionDetail'
  | 'blogPost'
  | 'blogPosts'
  | 'blogPostByUser'
  | 'blogPostsByUser'
  | 'blogPostCategories'
  | 'blogPostCategories__inEditor'
  | 'blogPostComments'
  | 'blogPostComments__inEditor'
  | 'categories'
  | 'categories__inEditor'
  | 'category'
  | 'certificate'
  | 'certificates__inList'
  | 'competition__inEditor'
  | 'competitionGroups'
  | 'competitionGroupsAnalytics'
  | 'competitionSettings__inEditor'
  | 'competitionMenuItems__inEditor'
  | 'competitionMenuItemCatalogue'
  | 'instanceSettings__inEditor'
  | 'instanceColors__inEditor'
  | 'instanceCustomJs__inEditor'
  | 'languages__inEditor'
  | 'competitionStoreItem'
  | 'complementaryMaterial'
  | 'complementaryMaterial__inEditor'
  | 'complementaryMaterials__inEditor'
  | 'fileManager'
  | 'feedback'
  | 'feedback__inEditor'
  | 'feedbackRules'
  | 'group'
  | 'groupTracks'
  | 'groupUsers'
  | 'attribute__inEditor'
  | 'attributeGroup__inEditor'
  | 'groups'
  | 'minigames'
  | 'minigameQuestions'
  | 'onboarding'
  | 'totalProgressOnboarding'
  | 'formQuestions'
  | 'formChoices'
  | 'formChoiceAnswer'
  | 'formQuestionAnswer'
  | 'questionGroup'
  | 'questionGroups'
  | 'recertification'
  | 'registerKeys'
  | 'reportFilter'
  | 'recertifications'
  | 'reportsFilter'
  | 'reportLegacy'
  | 'reportsLegacy'
  | 'roundActivities'
  | 'roundAcknowledgements'
  | 'rounds'
  | 'roundNotRecurrent'
  | 'roundsAll'
  | 'roundsAll__inList'
  | 'roundsAllAddExisting'
  | 'roundsAllNotRecurrentsForFilter'
  | 'roundsNotRecurrents'
  | 'roundsNotRecurrentsForFilter'
  | 'roundRecurrent'
  | 'roundsRecurrents'
  | 'roundsAcknowledgements'
  | 'roundFeedbacks'
  | 'roundLink'
  | 'roundsLink'
  | 'simulators'
  | 'skill'
  | 'skills'
  | 'storeItem'
  | 'storeItemCategories'
  | 'storeItemPurchases'
  | 'storeTabItems'
  | 'storeTabs'
  | 'targetAudience'
  | 'targetAudiences'
  | 'theme'
  | 'themes'
  | 'tracks__inList'
  | 'user__inEditor'
  | 'userAvatar'
  | 'userProfileAdmin'
  | 'userProfileAdminLogged'
  | 'userProfilesAdmin'
  | 'userTracks'
  | 'users'
  | 'usersAnalytics'
  | 'wikiSubjects__inEditor'
  | 'wikiTypes__inEditor'
  | 'profileAdmin'
  | 'profileAdminForAnalytics'
  | 'feedbackTargetAudience'
  | 'activityTypeFeedback'
  | 'editorActivityFeedbackForm'
  | 'instanceSystemSettings';

/**
 * Joins both lists into the names that the compiler accepts. Only the persisted ones exist at run
 * time, as an array; the others are types alone, so code can test whether a name is in the array
 * but can't loop over the rest. Which list a name stands in decides whether its responses outlive
 * a restart, and copies of one kind may differ: `tracks` is persisted, `tracks__inList` is not.
 * The compiler doesn't object to a name in both. Names such as `activityTypeReading` end in a
 * `name` from the table of activity types, so the two must change together.
 */
export type EntityName = (typeof PERSISTED_ENTITY_NAMES)[number] | MemoryEntityName;
