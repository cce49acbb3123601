/*
 * Ties administration commands to the title and component of the screen that opens for them. A
 * command such as 'track/edit' is one whole key, and its row gives a translation key for the title
 * and a function that fetches the component. The table is partial, so a lookup can give undefined
 * and the code that does it has to allow for that. The second table leads from a dialog's address
 * to the command of the screen beneath it, which is a key of the first table. V2 screens have rows
 * of their own, and `screenInUse` picks between them and the older ones.
 */
import type { ComponentType } from 'react';
import type { EditorCommand } from '~/data/editorCommands';

/** An administration screen, which opens in a frame over any page. */
export interface EditorScreen {
  /** translation key of the title */
  title: string;
  /** translation keys of titles that replace `title` for an action in the address, such as "new" */
  titles?: Record<string, string>;
  /**
   * Fetches the component when called, not when the table is built. The result has the shape of a
   * module with a default export, which is also what React's lazy expects, so a screen file with a
   * default export can be imported directly. A component exported by name has to be wrapped in an
   * object with `default` first, as the rows for the fixed pages do. The promise rejects if the
   * module can't be fetched.
   */
  load: () => Promise<{ default: ComponentType }>;
}

/** All administration screens. Menus, shortcuts, buttons and tabs offer only screens with a row here. */
export const screens: Partial<Record<EditorCommand, EditorScreen>> = {
  'competition/all': {
    title: 'vyx.admin.editorNavBar.Competitions',
    // The import stays inside a function so that opening the menu doesn't pull in the code of
    // every screen. Its path is a literal, which lets the bundler find the module and TypeScript
    // check that it exists and has a fitting default export.
    load: () => import('./environments/EnvironmentList'),
  },
  'competition/add': {
    title: 'vyx.admin.editorNavBar.newCompetition',
    // Adding and editing share one form module. The row hands the component nothing, so the form
    // can't learn from this table which of the two commands opened it.
    load: () => import('./environments/EnvironmentForm'),
  },
  'competition/edit': {
    title: 'vyx.admin.editorNavBar.editCompetition',
    // Same module as for adding. Once it has been loaded, a further import gives the same module
    // again without another download.
    load: () => import('./environments/EnvironmentForm'),
  },
  'competition/menu': {
    title: 'vyx.admin.editorNavBar.Competitions',
    // This menu also serves 'competitionV2/menu', so a change to it shows whether or not the
    // company uses the V2 screens.
    load: () => import('./environments/CompetitionMenu'),
  },
  'competition/addTemplate': {
    title: 'vyx.admin.editorNavBar.newCompetition',
    // The template form is shared with 'competitionV2/addTemplate' in the same way.
    load: () => import('./environments/templates/CompetitionAddTemplateForm'),
  },
  'competitionV2/all': {
    title: 'vyx.admin.editorNavBar.Competitions',
    // Reached from 'competition/all' when the company setting enable_new_environment_screen is on.
    // The older row has to stay for companies where it is off.
    load: () => import('./environments/EnvironmentListV2'),
  },
  'competitionV2/add': {
    title: 'vyx.admin.editorNavBar.newCompetition',
    // The V2 form is a separate module from EnvironmentForm, so a change meant for both versions
    // has to be made in both.
    load: () => import('./environments/EnvironmentFormV2'),
  },
  'competitionV2/edit': {
    title: 'vyx.admin.editorNavBar.editCompetition',
    load: () => import('./environments/EnvironmentFormV2'),
  },
  'competitionV2/menu': {
    title: 'vyx.admin.editorNavBar.Competitions',
    // No V2 menu module is used here. The row exists because `screenInUse` turns
    // 'competition/menu' into this command, and without it the lookup would give undefined.
    load: () => import('./environments/CompetitionMenu'),
  },
  'competitionV2/addTemplate': {
    title: 'vyx.admin.editorNavBar.newCompetition',
    // As with the menu, the V2 command needs its own row even though it loads the same module as
    // the older one.
    load: () => import('./environments/templates/CompetitionAddTemplateForm'),
  },
  smartWizard: {
    title: 'vyx.admin.editorNavBar.Zenu',
    load: () => import('./wizard/SmartWizard'),
  },
  'track/all': { title: 'vyx.admin.editorNavBar.Tracks', load: () => import('./tracks/TrackList') },
  'track/add': { title: 'vyx.admin.editorNavBar.NewTrack', load: () => import('./tracks/TrackForm') },
  'track/edit': { title: 'vyx.admin.editorNavBar.EditTrack', load: () => import('./tracks/TrackForm') },
  'trackV2/all': { title: 'vyx.admin.editorNavBar.Tracks', load: () => import('./tracks/TrackListV2') },
  'trackV2/add': { title: 'vyx.admin.editorNavBar.NewTrack', load: () => import('./tracks/TrackFormV2') },
  'trackV2/edit': { title: 'vyx.admin.editorNavBar.EditTrack', load: () => import('./tracks/TrackFormV2') },
  'round/all': { title: 'vyx.admin.editorNavBar.Missions', load: () => import('./rounds/RoundList') },
  'round/add': { title: 'vyx.admin.editorNavBar.NewMission', load: () => import('./rounds/RoundForm') },
  'round/edit': { title: 'vyx.admin.editorNavBar.EditMission', load: () => import('./rounds/RoundForm') },
  'roundV2/add': { title: 'vyx.admin.editorNavBar.NewMission', load: () => import('./rounds/RoundFormV2') },
  'roundV2/edit': { title: 'vyx.admin.editorNavBar.EditMission', load: () => import('./rounds/RoundFormV2') },
  'ranking/edit': {
    title: 'vyx.admin.editorNavBar.Ranking',
    // The ranking has an edit command only, with no list or add row beside it.
    load: () => import('./environments/RankingForm'),
  },
  'activity/all': {
    title: 'vyx.admin.editorNavBar.Atictivities',
    load: () => import('./activities/ActivityList'),
  },
  'activity/add': {
    title: 'vyx.admin.editorNavBar.NewActivity',
    // Both activity form rows load this module and differ only in their title.
    load: () => import('./activities/ActivityForm'),
  },
  'activity/edit': {
    title: 'vyx.admin.editorNavBar.EditActivity',
    load: () => import('./activities/ActivityForm'),
  },
  'notification/all': {
    title: 'vyx.admin.editorNavBar.Notification',
    load: () => import('./notifications/NotificationList'),
  },
  'notification/add': {
    title: 'vyx.admin.editorNavBar.newNotification',
    // Shared by adding and editing, while the list above is a module of its own.
    load: () => import('./notifications/NotificationForm'),
  },
  'notification/edit': {
    title: 'vyx.admin.editorNavBar.editNotification',
    load: () => import('./notifications/NotificationForm'),
  },
  AcknowledgementEmbbeded: {
    title: 'vyx.admin.editorNavBar.AcknowledgementEmbbeded',
    load: () => import('./colleagueMessages/AcknowledgementsList'),
  },
  'user/all': { title: 'vyx.admin.editorNavBar.users', load: () => import('./people/UserList') },
  'bin/all': { title: 'vyx.admin.editorNavBar.Bin', load: () => import('./people/BinList') },
  'user/add': {
    title: 'vyx.admin.editorNavBar.NewUser',
    // The people form lives in a folder of its own, apart from the lists, and serves adding and
    // editing alike.
    load: () => import('./people/editor/UserForm'),
  },
  'user/edit': {
    title: 'vyx.admin.editorNavBar.EditUser',
    load: () => import('./people/editor/UserForm'),
  },
  'targetAudience/all': {
    title: 'vyx.admin.editorNavBar.NewTargetAudience',
    // The three target audience rows use one title key, so the heading is the same for the list, a
    // new audience and an existing one.
    load: () => import('./audience/TargetAudienceList'),
  },
  'targetAudience/add': {
    title: 'vyx.admin.editorNavBar.NewTargetAudience',
    load: () => import('./audience/TargetAudienceForm'),
  },
  'targetAudience/edit': {
    title: 'vyx.admin.editorNavBar.NewTargetAudience',
    load: () => import('./audience/TargetAudienceForm'),
  },
  'skill/all': { title: 'vyx.admin.editorNavBar.Skills', load: () => import('./skills/SkillList') },
  'skill/add': { title: 'vyx.admin.editorNavBar.NewSkill', load: () => import('./skills/SkillForm') },
  'skill/edit': { title: 'vyx.admin.editorNavBar.EditSkill', load: () => import('./skills/SkillForm') },
  'group/all': { title: 'vyx.admin.editorNavBar.Groups', load: () => import('./groups/GroupList') },
  'group/add': { title: 'vyx.admin.editorNavBar.NewGroup', load: () => import('./groups/GroupForm') },
  'group/edit': { title: 'vyx.admin.editorNavBar.EditGroup', load: () => import('./groups/GroupForm') },
  'attributesGroups/all': {
    title: 'vyx.admin.editorNavBar.GroupAdditionalFieldsAll',
    // This list belongs to the groups of additional fields. Single fields have rows for adding and
    // editing further down, but no list command.
    load: () => import('./additionalFields/GroupAdditionalFieldsAll'),
  },
  'attributesGroups/add': {
    title: 'vyx.admin.editorNavBar.GroupAdditionalFieldsAdd',
    // Don't confuse this with AttributeForm: 'attributesGroups' commands load the form for a
    // group, 'attributes' commands the form for a field.
    load: () => import('./additionalFields/AttributeGroupForm'),
  },
  'attributesGroups/edit': {
    title: 'vyx.admin.editorNavBar.GroupAdditionalFieldsEdit',
    load: () => import('./additionalFields/AttributeGroupForm'),
  },
  'attributes/add': {
    title: 'vyx.admin.editorNavBar.AdditionalFieldsAdd',
    load: () => import('./additionalFields/AttributeForm'),
  },
  'attributes/edit': {
    title: 'vyx.admin.editorNavBar.AdditionalFieldsEdit',
    load: () => import('./additionalFields/AttributeForm'),
  },
  'allowList/all': {
    title: 'vyx.admin.editorNavBar.AllowList',
    load: () => import('./allowList/AllowListEditor'),
  },
  'certificate/menu': {
    title: 'vyx.admin.editorNavBar.Certificates',
    // The menu, the list, the form and the print view of certificates are separate modules, so
    // opening one doesn't load the code of the others.
    load: () => import('./certificates/CertificateMenu'),
  },
  'certificate/all': {
    title: 'vyx.admin.editorNavBar.Certificates',
    load: () => import('./certificates/CertificateList'),
  },
  'certificate/add': {
    title: 'vyx.admin.editorNavBar.newCertificate',
    load: () => import('./certificates/CertificateForm'),
  },
  'certificate/edit': {
    title: 'vyx.admin.editorNavBar.editCertificate',
    load: () => import('./certificates/CertificateForm'),
  },
  'certificate/print': {
    title: 'vyx.admin.editorNavBar.CertificatePrint',
    // A separate command for printing, with a title of its own and no link in this table to the
    // certificate form.
    load: () => import('./certificates/print/CertificatePrint'),
  },
  'theme/all': { title: 'vyx.admin.editorNavBar.Themes', load: () => import('./themes/ThemeList') },
  'theme/add': { title: 'vyx.admin.editorNavBar.NewThemes', load: () => import('./themes/ThemeForm') },
  'theme/edit': { title: 'vyx.admin.editorNavBar.EditTheme', load: () => import('./themes/ThemeForm') },
  'menuManagement/edit': {
    title: 'vyx.admin.editorNavBar.MenuManagement',
    load: () => import('./environmentMenus/MenuManagementForm'),
  },
  'label/edit': {
    title: 'vyx.admin.editorNavBar.ChangeLabels',
    load: () => import('./wording/LabelForm'),
  },
  'instance/manageColors/edit': {
    title: 'vyx.admin.editorNavBar.ManageInstanceColorsEdit',
    // This key has three parts. It is still matched as a whole, so 'instance/edit' below is an
    // unrelated row and not its parent.
    load: () => import('./colors/InstanceColorsForm'),
  },
  'instance/edit': {
    title: 'vyx.admin.editorNavBar.InstanceEdit',
    // Replaced by 'instancev2/edit' when the company setting enable_new_settings_screen is on.
    load: () => import('./company/InstanceForm'),
  },
  'instancev2/edit': {
    title: 'vyx.admin.editorNavBar.InstanceEdit',
    // The key is written with a small v, unlike 'trackV2/edit'. Keys are compared exactly, so
    // `screensV2.ts` has to use the same spelling.
    load: () => import('./company/InstanceFormV2'),
  },
  'language/all': { title: 'vyx.admin.language', load: () => import('./company/LanguageList') },
  EditAcceptanceTerm: {
    title: 'vyx.admin.editorNavBar.titleAcceptanceTerm',
    load: () => import('./legalTexts/AcceptanceTermForm'),
  },
  EditPrivacyPolicy: {
    title: 'vyx.admin.editorNavBar.titlePrivacyPolicy',
    load: () => import('./legalTexts/PrivacyPolicyForm'),
  },
  'blog/all': { title: 'vyx.admin.editorNavBar.BlogList', load: () => import('./blog/BlogList') },
  'blog/add': { title: 'vyx.admin.editorNavBar.NewBlogPost', load: () => import('./blog/BlogForm') },
  'blog/edit': { title: 'vyx.admin.editorNavBar.EditBlogPost', load: () => import('./blog/BlogForm') },
  'wiki/edit': { title: 'vyx.admin.editorNavBar.DirectChannelEdit', load: () => import('./board/WikiForm') },
  'matcomp/all': {
    title: 'vyx.admin.editorNavBar.ComplementaryMaterialsAll',
    load: () => import('./materials/ComplementaryMaterialList'),
  },
  'matcomp/add': {
    title: 'vyx.admin.editorNavBar.NewComplementaryMaterial',
    load: () => import('./materials/ComplementaryMaterialForm'),
  },
  'matcomp/edit': {
    title: 'vyx.admin.editorNavBar.EditComplementaryMaterial',
    load: () => import('./materials/ComplementaryMaterialForm'),
  },
  'category/all': {
    title: 'vyx.admin.editorNavBar.Categories',
    // The three category rows have one title key in common, so changing its translation changes
    // the heading of the list and of the form.
    load: () => import('./materials/CategoryList'),
  },
  'category/add': {
    title: 'vyx.admin.editorNavBar.Categories',
    load: () => import('./materials/CategoryForm'),
  },
  'category/edit': {
    title: 'vyx.admin.editorNavBar.Categories',
    load: () => import('./materials/CategoryForm'),
  },
  exportMarelto: {
    title: 'vyx.admin.editorNavBar.ExportMarelto',
    load: () => import('./dealerExport/InstanceDealerExport'),
  },
  'otherconfigs/all': {
    title: 'vyx.admin.editorNavBar.OtherConfigs',
    load: () => import('./otherSettings/OtherConfigList'),
  },
  'report/all': { title: 'vyx.admin.editorNavBar.AllReport', load: () => import('./reports/ReportList') },
  'report/view': { title: 'vyx.admin.editorNavBar.ViewReport', load: () => import('./reports/ReportView') },
  'analytics/home': {
    title: 'vyx.admin.editorNavBar.HomeAnalytics',
    // Three commands, 'analytics/home', 'analytics/detail' and 'chart/home', load this one module
    // under one title. Removing a row would break that command even though the screen itself
    // remains.
    load: () => import('./analytics/Analytics'),
  },
  'analytics/detail': {
    title: 'vyx.admin.editorNavBar.HomeAnalytics',
    load: () => import('./analytics/Analytics'),
  },
  'chart/home': {
    title: 'vyx.admin.editorNavBar.HomeAnalytics',
    load: () => import('./analytics/Analytics'),
  },
  'reportFilter/all': {
    title: 'vyx.admin.editorNavBar.NewReportFilter',
    // Filters have their own list, but the next two rows open the report view and not a filter
    // form.
    load: () => import('./reports/ReportFilterList'),
  },
  'reportFilter/add': {
    title: 'vyx.admin.editorNavBar.NewReportFilter',
    // The same module as 'report/view', so a change to ReportView has to be checked with three
    // commands: viewing a report, adding a filter and editing one.
    load: () => import('./reports/ReportView'),
  },
  'reportFilter/edit': {
    title: 'vyx.admin.editorNavBar.NewReportFilter',
    load: () => import('./reports/ReportView'),
  },
  'achievement/all': {
    title: 'vyx.admin.editorNavBar.Achievements',
    load: () => import('./achievements/AchievementList'),
  },
  'achievement/add': {
    title: 'vyx.admin.editorNavBar.NewAchievement',
    load: () => import('./achievements/AchievementForm'),
  },
  'achievement/edit': {
    title: 'vyx.admin.editorNavBar.EditAchievement',
    load: () => import('./achievements/AchievementForm'),
  },
  'customGroupRanking/all': {
    title: 'vyx.admin.editorNavBar.CustomRanking',
    // The list and both form commands of custom rankings show the same title.
    load: () => import('./customRankings/CustomRankingList'),
  },
  'customGroupRanking/add': {
    title: 'vyx.admin.editorNavBar.CustomRanking',
    load: () => import('./customRankings/CustomRankingForm'),
  },
  'customGroupRanking/edit': {
    title: 'vyx.admin.editorNavBar.CustomRanking',
    load: () => import('./customRankings/CustomRankingForm'),
  },
  ItemStoreManagement: {
    title: 'vyx.admin.editorNavBar.ItemsStore',
    titles: { new: 'vyx.admin.StoreItemFormChooseNew.NewItem', edit: 'vyx.admin.StoreItemForm.Edit' },
    // One command covers the list and the forms of store items, so the action in the address
    // selects the title: "new" gives the NewItem key, "edit" gives the Edit key, and an address
    // without an action keeps ItemsStore.
    load: () => import('./store/StoreItemList'),
  },
  itemsStoreEmbbeded: {
    title: 'vyx.admin.editorNavBar.ItemsStore',
    // It has the same title as the store management above, but loads a different component.
    load: () => import('./store/ItemsStoreEmbbeded'),
  },
  'integrate/all': {
    title: 'vyx.admin.editorNavBar.MyAppsEmbbeded',
    // Its title key is also used by integrateEmbbeded, which loads another component, so a title
    // doesn't identify a screen.
    load: () => import('./otherSettings/IntegrateList'),
  },
  'integrate/freshchat/all': {
    title: 'vyx.integration.Freshchat',
    load: () => import('./connections/IntegrateFreshchat'),
  },
  'integrate/externalPlugins/all': {
    title: 'vyx.integration.ExternalPlugins',
    load: () => import('./connections/IntegrateExternalPlugins'),
  },
  'integrate/microsoft/all': {
    title: 'vyx.admin.connections.Microsoft',
    load: () => import('./connections/IntegrateMicrosoft'),
  },
  'integrate/google/all': {
    title: 'vyx.admin.connections.Google',
    load: () => import('./connections/IntegrateGoogle'),
  },
  'integrate/customLogin/all': {
    title: 'vyx.admin.connections.OwnPage',
    load: () => import('./connections/IntegrateCustomLogin'),
  },
  'integrate/ad/all': {
    title: 'vyx.admin.connections.Directory',
    load: () => import('./connections/IntegrateAd'),
  },
  'integrate/orvane/all': {
    title: 'vyx.admin.connections.ApiClients',
    // The dialog 'integrate/orvane/add' opens over this screen, so `views` at the end of the file
    // depends on this key.
    load: () => import('./connections/ApiClientIntegrationList'),
  },
  'integrate/scorm': {
    title: 'vyx.admin.IntegrateScorm.Title',
    // Opens the screen for creating a SCORM package. In the address it appears as
    // editor=integrate/scorm.
    load: () => import('./scormPackage/IntegrateScorm'),
  },
  'integrate/alura/all': {
    title: 'vyx.admin.connections.CourseProvider',
    load: () => import('./connections/IntegrateAlura'),
  },
  'authorizationTotp/all': {
    title: 'vyx.admin.editorNavBar.TotpAuthorization',
    load: () => import('./authenticators/TotpAuthorizationList'),
  },
  'integrate/zoom/all': { title: 'vyx.integration.zoom', load: () => import('./meetings/ZoomUserList') },
  'integrate/zoom/add': {
    title: 'vyx.integration.newZoom',
    // Adding and editing a Zoom user share this form and differ in title.
    load: () => import('./meetings/IntegrateZoomForm'),
  },
  'integrate/zoom/edit': {
    title: 'vyx.integration.editZoom',
    load: () => import('./meetings/IntegrateZoomForm'),
  },
  'integrate/teams/menu': {
    title: 'vyx.integration.teams',
    load: () => import('./meetings/IntegrateTeamsMenu'),
  },
  'integrate/teams/settings': {
    title: 'vyx.integration.teams',
    // The settings come from the connections folder, whereas the other Teams rows load from the
    // meetings folder.
    load: () => import('./connections/IntegrateTeamsSettings'),
  },
  'integrate/teams/all': { title: 'vyx.integration.teams', load: () => import('./meetings/TeamsUserList') },
  'integrate/teams/add': {
    title: 'vyx.integration.newTeams',
    load: () => import('./meetings/IntegrateTeamsForm'),
  },
  'integrate/teams/edit': {
    title: 'vyx.integration.editTeams',
    load: () => import('./meetings/IntegrateTeamsForm'),
  },
  'orvaneAdministrator/all': {
    title: 'vyx.admin.editorNavBar.AdminOrvane',
    load: () => import('./connections/OrvaneAdministratorList'),
  },
  'adminProfile/all': {
    title: 'vyx.admin.editorNavBar.PermissionEmbbeded',
    load: () => import('./adminProfiles/AdminProfileList'),
  },
  'adminProfile/add': {
    title: 'vyx.admin.editorNavBar.AdminProfileNew',
    load: () => import('./adminProfiles/AdminProfileForm'),
  },
  'adminProfile/edit': {
    title: 'vyx.admin.editorNavBar.AdminProfileEdit',
    load: () => import('./adminProfiles/AdminProfileForm'),
  },
  'exemptionList/all': {
    title: 'vyx.admin.editorNavBar.ExemptionEmbbeded',
    // The V2 list is loaded directly here. No company setting in `screensV2.ts` switches it.
    load: () => import('./exemptions/ExemptionListV2'),
  },
  'manageRecertification/all': {
    title: 'vyx.admin.TrackFormV2.ManageRecertification',
    load: () => import('./recertification/ManageRecertificationList'),
  },
  'manageRecertification/edit': {
    title: 'vyx.admin.TrackFormV2.ManageRecertification',
    // Editing loads the same list module as 'manageRecertification/all', with the same title, so
    // the two rows should be changed together.
    load: () => import('./recertification/ManageRecertificationList'),
  },
  'RegisterKey/all': {
    title: 'vyx.admin.editorNavBar.RegisterKeyEmbbeded',
    // The dialog registerKeyForm opens over this list. The key starts with a capital letter, and
    // `views` has to repeat it exactly.
    load: () => import('./registerKeys/RegisterKey'),
  },
  'RegisterKey/add': {
    title: 'vyx.admin.editorNavBar.RegisterKeyEmbbeded',
    load: () => import('./registerKeys/RegisterKeyAdd'),
  },
  'importQueue/all': {
    title: 'vyx.admin.editorNavBar.ImportData',
    // The screen beneath the dialog 'importQueue/detail'.
    load: () => import('./imports/QueueImportList'),
  },
  'import/all': { title: 'vyx.admin.editorNavBar.AllImport', load: () => import('./imports/ImportList') },
  integrateEmbbeded: {
    title: 'vyx.admin.editorNavBar.MyAppsEmbbeded',
    // The module exports several pages by name, so the wanted one is picked out and passed on as
    // `default`. Five rows share this module, and the first of them to be opened loads the code
    // for all five.
    load: async () => ({ default: (await import('./legacyPages/fixedPages')).IntegrateEmbbeded }),
  },
  permissionEmbbeded: {
    title: 'vyx.admin.editorNavBar.PermissionEmbbeded',
    // A misspelled export name would be caught by TypeScript here, since the property is read from
    // the typed module.
    load: async () => ({ default: (await import('./legacyPages/fixedPages')).PermissionEmbbeded }),
  },
  logoEmbbeded: {
    title: 'vyx.admin.editorNavBar.Appearance',
    load: async () => ({ default: (await import('./legacyPages/fixedPages')).LogoEmbbeded }),
  },
  notificationEmbbeded: {
    title: 'vyx.admin.editorNavBar.NotificationEmbbeded',
    load: async () => ({ default: (await import('./legacyPages/fixedPages')).NotificationEmbbeded }),
  },
  emailEmbbeded: {
    title: 'vyx.admin.editorNavBar.SystemEmailEmbbeded',
    load: async () => ({ default: (await import('./legacyPages/fixedPages')).EmailEmbbeded }),
  },
  updateScoreEmbbeded: {
    title: 'vyx.admin.editorNavBar.ImportEmbbeded',
    // This page has a module with a default export, so it needs no wrapping, unlike the five rows
    // above.
    load: () => import('./legacyPages/ImportEmbbeded'),
  },
};

/** Dialogs with an address of their own, each with the screen over which it opens. */
export const views: Partial<Record<string, EditorCommand>> = {
  registerKeyForm: 'RegisterKey/all',
  'integrate/orvane/add': 'integrate/orvane/all',
  'importQueue/detail': 'importQueue/all',
};
