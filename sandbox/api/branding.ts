import { instanceColorPalettes } from '../../src/data/colorPalettes';
import type { Family } from '../kit/family';
import { refuse } from '../kit/refusal';
import { nextId } from '../world/world';

const PALETTES = Object.entries(instanceColorPalettes);

const hostOf = (address: string) => {
  const whole = /^https?:\/\//i.test(address) ? address : `https://${address}`;
  const host = URL.canParse(whole) ? new URL(whole).hostname : '';
  // Accepts only public host names, so that nobody can reach the service's own network.
  if (!/\.[a-z][a-z\d-]*$/.test(host)) throw refuse(400, 'Este site não foi encontrado.');
  return host.replace(/^www\./, '');
};

const drawLogo = (letter: string, color: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 64 64"><rect width="64" height="64" rx="14" fill="#${color}"/>` +
  `<text x="32" y="45" font-family="sans-serif" font-size="38" font-weight="700" text-anchor="middle" fill="#fff">${letter}</text></svg>`;

/**
 * Suggests colours and a logo for a web site. Both are derived from the address without fetching anything.
 * "semlogo.example" has no logo.
 */
export const branding: Family = {
  editors: {
    'instance/edit': {
      'POST /sls/branding/theme/competition': ({ world, instance, files, body }) => {
        const host = hostOf(body<{ url: string }>().url);
        const sum = [...host].reduce((total, letter) => total + letter.charCodeAt(0), 0);
        const [closestTheme, { colors }] = PALETTES[sum % PALETTES.length]!;
        if (host === 'semlogo.example') return { logoPath: '', closestTheme };
        const logoPath = `${instance.customer_id}/custom/logo_${nextId(world)}.svg`;
        const letter = host
          .replace(/[^a-z]/g, '')
          .charAt(0)
          .toUpperCase();
        files.save(logoPath, Buffer.from(drawLogo(letter, colors.color1!)));
        return { logoPath, closestTheme };
      },
    },
  },
};
