/** Globals that the application and its libraries look for, and that browsers or deployments may lack. */
const NAMES = [
  'Buffer',
  'SharedArrayBuffer',
  'YT',
  'Zepto',
  'jQuery',
  'navigation',
  'npsSurvey',
  'openAgain',
  'orvaneShell',
  'setImmediate',
  'signLanguageWidget',
  'supportChatWidget',
  'tsParticles',
];

/**
 * An element whose id is one of these names becomes a property of `window`, and would be taken for the
 * missing global. Setting the name to `undefined` prevents this.
 */
for (const name of NAMES) if (!Object.hasOwn(window, name)) Object.assign(window, { [name]: undefined });
