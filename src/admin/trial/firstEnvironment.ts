import { storedFileAddress } from '~/core/files/fileAddresses';
import type { PaletteName } from '~/data/colorPalettes';
import type { SiteLook } from '../company/branding';
import { savePictures } from '../company/savePictures';
import type { CreationStep } from '../creation/creationStep';
import type { CreationFlow } from '../creation/creationSteps';
import { putCompetitionSettingAsync } from '../environments/environmentSaves';

/** The environment theme in the colours of each palette. */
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
  run: ({ customerId }) => {
    const pictures = { name: logoPath, profileLogo: logoPath, faviconInstance: logoPath };
    return savePictures(customerId, pictures, { silent: true });
  },
});

/** The environment that a company begins with: it wears the look of its web site, as far as that is known. */
export function firstEnvironment({ closestTheme = '', logoPath }: Partial<SiteLook>): CreationFlow {
  const theme = Object.hasOwn(THEMES, closestTheme) && THEMES[closestTheme as PaletteName];
  return {
    language: 'pt-BR',
    environment: {
      initial_competition: true,
      ...(logoPath && { competition_logo_url: storedFileAddress(undefined, logoPath) }),
    },
    // A site without a logo leaves the company the one that it has.
    steps: [...(theme ? [wearTheme(theme)] : []), ...(logoPath ? [showLogo(logoPath)] : [])],
  };
}
