/** Globals that the application and its libraries look for, and that browsers or deployments may lack. */
const NAMES = [
  'Buffer',
  'SharedArrayBuffer',
  'YT',
  'navigation',
  'npsSurvey',
  'orvaneShell',
  'signLanguageWidget',
  'supportChatWidget',
];

/**
 * An element with one of these ids is an inherited property of the window, and would be taken for the global. An
 * own property hides it.
 */
for (const name of NAMES) if (!Object.hasOwn(window, name)) Object.assign(window, { [name]: undefined });
