import type { EditorCommand } from '~/data/editorCommands';
import type { TourStep } from '~/shell/tour/GuidedTour';

/** Place that a stage explains: a learner's page or an administration screen. */
export type TourPlace = 'home' | 'environment' | EditorCommand;

/** Whether a place is a learner's page, not an administration screen. */
export const isPage = (place: TourPlace): place is 'home' | 'environment' =>
  place === 'home' || place === 'environment';

export interface StageStep extends Pick<TourStep, 'target' | 'placement'> {
  /** translation key of the text; the title's key is the same with "_Title" at its end */
  text: string;
  more?: string[];
  /** true if the step explains an entry of the administration's menu, which is kept open meanwhile */
  isInMenu?: boolean;
  /** true for the closing words of a stage */
  isSuccess?: boolean;
}

export interface TourStage {
  /** number under which the service stores the progress */
  stage: number;
  place: TourPlace;
  /** screen that the stage prepares people for */
  leadsTo?: EditorCommand;
  /**
   * list from which people open the stage's screen; links to this list are marked as well until people have
   * seen the stage
   */
  by?: EditorCommand;
  steps: StageStep[];
}

export const showsMenu = ({ steps }: Pick<TourStage, 'steps'>) => steps.some(({ isInMenu }) => isInMenu);

/**
 * Stages of the administrators' guided tour, in their order. Stages without a screen for this administrator
 * are left out, as are steps without a target on the page.
 */
export const TOUR_STAGES: TourStage[] = [
  {
    stage: 1,
    place: 'home',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_Home' },
      { text: 'vyx.admin.Onboarding.step2_Home' },
      { text: 'vyx.admin.Onboarding.step3_Home', target: '.HomeMainNew__Container', placement: 'bottom' },
      { text: 'vyx.admin.Onboarding.step4_Home', target: '.MenuSide__ProfileName .Icon', placement: 'right' },
      { text: 'vyx.admin.Onboarding.step5_Home', target: '.MenuSide__Container', placement: 'right' },
      {
        text: 'vyx.admin.Onboarding.step6_Home',
        target: '.CardTrail__BodyButtonContinue',
        placement: 'left',
      },
      { text: 'vyx.admin.Onboarding.stepfinal_Home', isSuccess: true },
    ],
  },
  {
    stage: 2,
    place: 'environment',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_Track', target: '.Track', placement: 'bottom' },
      { text: 'vyx.admin.Onboarding.step2_Track', target: '.ProfilePicture', placement: 'right' },
      { text: 'vyx.admin.Onboarding.step3_Track', target: '.UserRating__body', placement: 'right' },
      { text: 'vyx.admin.Onboarding.step4_Track', target: '.custom-store-outline', placement: 'right' },
      { text: 'vyx.admin.Onboarding.step5_Track', target: '#step-vyx_ui_leaderboard' },
      { text: 'vyx.admin.Onboarding.stepfinal_Track', isSuccess: true },
    ],
  },
  {
    stage: 3,
    place: 'environment',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_menu', target: '.HeaderEditor', placement: 'left' },
      {
        text: 'vyx.admin.Onboarding.step2_menu',
        target: '#step1_menu',
        placement: 'right-start',
        isInMenu: true,
      },
      {
        text: 'vyx.admin.Onboarding.step3_menu',
        target: '#step2_menu',
        placement: 'right-start',
        isInMenu: true,
      },
      {
        text: 'vyx.admin.Onboarding.step4_menu',
        target: '#step3_menu',
        placement: 'right-start',
        isInMenu: true,
      },
      {
        text: 'vyx.admin.Onboarding.step5_menu',
        target: '#step4_menu',
        placement: 'right-start',
        isInMenu: true,
      },
      {
        text: 'vyx.admin.Onboarding.step6_menu',
        target: '#step5_menu',
        placement: 'right-start',
        isInMenu: true,
      },
      { text: 'vyx.admin.Onboarding.stepfinal_menu', isSuccess: true },
    ],
  },
  {
    stage: 4,
    place: 'environment',
    leadsTo: 'round/add',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_Training', target: '#step1_Training-plus', placement: 'left' },
    ],
  },
  {
    stage: 5,
    place: 'round/add',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_Training' },
      { text: 'vyx.admin.Onboarding.step2_Training', target: '#name', placement: 'bottom' },
      { text: 'vyx.admin.Onboarding.step3_Training', target: '#step_confirm', placement: 'left-end' },
      { text: 'vyx.admin.Onboarding.step4_Training', isSuccess: true },
    ],
  },
  {
    stage: 6,
    place: 'activity/add',
    by: 'activity/all',
    steps: [
      {
        text: 'vyx.admin.Onboarding.step1_Content',
        target: '.CardButtonGroup__list',
        placement: 'top-start',
      },
      { text: 'vyx.admin.Onboarding.step2_Content' },
      { text: 'vyx.admin.Onboarding.stepfinal_Content', isSuccess: true },
    ],
  },
  {
    stage: 7,
    place: 'group/all',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_GroupManagement' },
      {
        text: 'vyx.admin.Onboarding.step2_GroupManagement',
        target: '#step2_GroupManagement, #step4_UserManagement',
        placement: 'left',
      },
      { text: 'vyx.admin.Onboarding.stepfinal_GroupManagement', isSuccess: true },
    ],
  },
  {
    stage: 8,
    place: 'user/all',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_UserManagement' },
      { text: 'vyx.admin.Onboarding.step2_UserManagement', target: '#step2_UserManagement' },
      {
        text: 'vyx.admin.Onboarding.step4_UserManagement',
        target: '#step4_UserManagement',
        placement: 'left',
      },
      {
        text: 'vyx.admin.Onboarding.step5_UserManagement',
        more: ['vyx.admin.Onboarding.step5_UserManagement2', 'vyx.admin.Onboarding.step5_UserManagement3'],
      },
      { text: 'vyx.admin.Onboarding.stepfinal_UserManagement', isSuccess: true },
    ],
  },
  {
    stage: 9,
    place: 'report/all',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_Report' },
      { text: 'vyx.admin.Onboarding.step2_Report', target: '.ReportListSearchBar_Search' },
      {
        text: 'vyx.admin.Onboarding.step3_Report',
        target: '#ReportListReports--item-0 .ReportListReports__description',
        placement: 'right',
      },
      { text: 'vyx.admin.Onboarding.stepfinal_Report', isSuccess: true },
    ],
  },
  {
    stage: 10,
    place: 'analytics/home',
    steps: [
      { text: 'vyx.admin.Onboarding.step1_Analytics' },
      { text: 'vyx.admin.Onboarding.step2_Analytics', target: '.AnalyticsFilter', placement: 'right' },
    ],
  },
];

export type AnyStage = Omit<TourStage, 'place'>;

/** The last stage, shown on any page once all others were seen. */
export const LAST_STAGE: AnyStage = {
  stage: 999,
  steps: [
    { text: 'vyx.admin.Onboarding.step1_FinalHelp', more: ['vyx.admin.Onboarding.step1_FinalHelp2'] },
    { text: 'vyx.admin.Onboarding.step3_FinalHelp' },
  ],
};
