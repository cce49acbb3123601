/**
 * Where the pages lie that people come to from their first ones. The tables of all pages are a part of the sign-in page,
 * and would carry the name of every file that these need.
 */
export const achievements = () => import('./achievements/Achievements');
export const avatar = () => import('./avatar/AvatarPage');
export const blog = () => import('./blog/Blog');
export const blogPost = () => import('./blog/BlogSelect');
export const board = () => import('./board/DirectChannel');
export const externalApp = () => import('./externalApps/ExternalApp');
export const forum = () => import('./externalApps/Forum');
export const materials = () => import('./materials/ComplementaryMaterial');
export const rankings = () => import('./rankings/Leaderboard');

export const allAchievements = () => import('./home/AllAchievements');
export const allEnvironments = () => import('./home/blocks/BlockCompetition');
export const confirmEmail = () => import('./profile/BlockConfirmEmail');
export const generalRanking = () => import('./home/blocks/BlockLeaderboard');
export const homeBlog = () => import('./blog/BlockBlog');
export const profile = () => import('./profile/BlockProfile');
