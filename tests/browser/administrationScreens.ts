import type { Page } from 'playwright-core';
import { screens } from '~/admin/screens';
import type { EditorCommand } from '~/data/editorCommands';
import { findByLogin } from '../../sandbox/world/people';
import { type Application, startApplication } from './application';

export const COMMANDS = Object.keys(screens) as EditorCommand[];

/** Parameters of the screens' addresses, with ids of the demo company. */
export const IDS = {
  competitionId: 201,
  chartId: 'chart2',
  labelId: 'vyx.all.save',
  themeId: 'mata',
  trackId: 20101,
  activityId: 31001,
  activityTypeId: 'multipla_escolha',
  roundId: 2010105,
  reportId: 12,
  skillId: 1,
  certificateId: 1,
  achievementId: 1,
  userId: 101,
  notificationId: 102,
  typeMessage: 'email',
  targetAudienceId: 1,
  profileAdminId: 6,
  custom_group_ranking_id: 1,
  recertificationId: 1,
  groupId: 11,
  attributeGroupId: 1,
  attributeId: 101,
  postId: 71,
  complementaryMaterialId: 2,
  categoryId: 1,
  /** category in which a new additional field is created */
  id: 1,
};

/** Address of a screen. New records have no id yet. */
function addressOf(command: string, others: Partial<typeof IDS>) {
  const own = `${command.split('/')[0]?.replace('V2', '')}Id`;
  const ids = Object.entries({ ...IDS, ...others }).filter(
    ([name]) => !command.endsWith('/add') || name !== own,
  );
  return `?editor=${command}${ids.map(([name, id]) => `&${name}=${id}`).join('')}`;
}

/** Starts the application with Marina as an administrator who may open all screens. */
export async function startAdministration() {
  const application = await startApplication();
  // Two screens need more than permissions: one an account with `is_default`, the other a person who approves
  // authenticator apps. Marina becomes both.
  const { instances } = application.sandbox.world;
  const marina = findByLogin(instances[0]!, 'marina')!;
  marina.is_default = true;
  instances[0]!.settings.push({
    setting_id: 'enable_two_factor_authentication_admins',
    enabled: true,
    value: marina.email!,
  });
  return application;
}

/** Signs an administrator in, and returns a function that opens a screen by its command. */
export async function openAdministration(
  application: Application,
  login = 'marina',
  first = 'skill/all',
  others: Partial<typeof IDS> = {},
) {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`, {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const unknown: string[] = [];
  page.on('response', (response) => {
    if (response.status() === 501) unknown.push(`${response.request().method()} ${response.url()}`);
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  const open = async (command: string) => {
    await page.evaluate(
      (query) => {
        window.location.hash = `#/menu${query}`;
      },
      addressOf(command, others),
    );
    await page.locator(`.Modal__${command.replaceAll('/', '-')}`).waitFor();
    await isSettled(page);
  };
  // Loads the administrator's permissions before the test continues.
  await open(first);
  return { page, open, unknown };
}

export const isSettled = (page: Page) =>
  page.waitForFunction(
    () => !document.querySelector('.Modal .Spinner') && document.querySelector('.Modal__body > *'),
  );
