import { Messenger } from '~/core/messenger';

declare global {
  interface Window {
    Messenger: typeof Messenger;
  }
}

window.Messenger = Messenger;
