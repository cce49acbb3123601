/** Occasions for an e-mail, with label keys, in the order of the select box. */
export const emailTypes = {
  mission_starts_today: 'vyx.admin.notification.missionStartsToday',
  convite_admin: 'vyx.admin.notification.inviteAdmin',
  adminNotificationPostBlogComment: 'vyx.admin.notification.adminCommentsBlog',
  adminNotificationActivityComment: 'vyx.admin.notification.adminCommentsActivity',
  update_of_the_user_personal_data: 'vyx.admin.notification.updateUserData',
  auto_register_awaiting_approval: 'vyx.admin.notification.autoRegister',
  canal_direto_question_submitted: 'vyx.admin.notification.newQuestionDC',
  canal_direto_answer_submitted: 'vyx.admin.notification.newAnswerDC',
  welcome_mail: 'vyx.admin.notification.wellcomeEmail',
  reset_password: 'vyx.admin.notification.passReset',
  custom_email: 'vyx.admin.notification.customEmail',
  mission_ends_today: 'vyx.admin.notification.lastDayMission',
  attempt_reopened: 'vyx.admin.notification.reopenedMisison',
  user_exempted_from_the_mission: 'vyx.admin.notification.dismissed',
  user_completed_the_mission: 'vyx.admin.notification.missionFinished',
};
