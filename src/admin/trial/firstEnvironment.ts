/*
 * Describes how to create a company's first environment: its initial data and up to two further
 * steps, one for the theme and one for the logo. Nothing is saved while the description is built;
 * each step does its work when its run function is called with the ids.
 */
import { storedFileAddress } from '~/core/files/fileAddresses';
import type { PaletteName } from '~/data/colorPalettes';
import type { SiteLook } from '../company/branding';
import { savePictures } from '../company/savePictures';
import type { CreationStep } from '../creation/creationStep';
import type { CreationFlow } from '../creation/creationSteps';
import { putCompetitionSettingAsync } from '../environments/environmentSaves';

/** The theme that matches each colour palette. */
const THEMES: Record<PaletteName, string> = {
  yellow: 'amarelo',
  blue: 'azul',
  gray: 'cinza',
  orange: 'laranja',
  pink: 'rosa',
  purple: 'roxo',
  green: 'verdePadrao',
  red: 'vermelhoPadrao',
};

const wearTheme = (theme: string): CreationStep => ({
  name: 'theme',
  stage: 'settings',
  // The id of the environment arrives with the call, since the environment doesn't exist yet when
  // the step is built.
  run: ({ customerId, competitionId, userId }) =>
    putCompetitionSettingAsync({
      setting_id: 'competition_theme',
      enabled: true,
      value: theme,
      customerId,
      competitionId,
      modifiedBy: userId,
      disableSuccessMessage: true,
    }),
});

const showLogo = (logoPath: string): CreationStep => ({
  name: 'logos',
  stage: 'settings',
  // One logo serves as all three pictures. They are saved for the whole company, so the id of the
  // environment isn't needed.
  run: ({ customerId }) => {
    const pictures = { name: logoPath, profileLogo: logoPath, faviconInstance: logoPath };
    return savePictures(customerId, pictures, { silent: true });
  },
});

/** The first environment of a company, in the look of the company's website. */
export function firstEnvironment({ closestTheme = '', logoPath }: Partial<SiteLook>): CreationFlow {
  // The name is any string, so only the table's own keys count. For example, green gives
  // verdePadrao, while constructor, which every object inherits, gives false and therefore no
  // theme step.
  const theme = Object.hasOwn(THEMES, closestTheme) && THEMES[closestTheme as PaletteName];
  return {
    language: 'pt-BR',
    environment: {
      initial_competition: true,
      ...(logoPath && { competition_logo_url: storedFileAddress(undefined, logoPath) }),
    },
    // Without a logo from the website, the company keeps its present one.
    steps: [...(theme ? [wearTheme(theme)] : []), ...(logoPath ? [showLogo(logoPath)] : [])],
  };
}
