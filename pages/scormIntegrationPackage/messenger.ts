/*
 * Puts the Messenger class on `window`, where detectCompletion looks it up.
 */
import { Messenger } from '~/core/windows/messenger';

declare global {
  interface Window {
    Messenger: typeof Messenger;
  }
}

window.Messenger = Messenger;
