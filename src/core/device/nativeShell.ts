import type { PushService } from './pushService';

interface AppUpdates {
  /** whether a newer version of the application than the running one can be installed */
  check(): Promise<boolean>;
  /** downloads the newer version, reports the progress and starts it */
  install(onProgress: (percent: number) => void): Promise<void>;
}

interface ScanRequest {
  /** text above the camera's picture */
  prompt: string;
  format: 'QR_CODE';
  hasTorchButton: boolean;
  /** milliseconds for which the scanner shows the text that it has read */
  resultTime: number;
}

/**
 * Functions of the device that the mobile app adds to the page before the application starts. Browsers have
 * none.
 */
export interface NativeShell {
  hideStatusBar(): void;
  /** opens an address in the browser inside the app */
  openInAppBrowser(address: string, windowName?: string): Promise<unknown>;
  push: PushService;
  /** reads a code with the camera; rejects if there is no camera or no permission */
  scan(request: ScanRequest): Promise<{ text: string; cancelled: boolean }>;
  /** updates of the application; missing if only the device's store installs them */
  updates?: AppUpdates;
  files: {
    /** returns a file as Base64; rejects if it is missing */
    read(path: string, directory: string): Promise<string>;
    /** writes Base64 data to a file, and creates missing folders */
    write(path: string, directory: string, contents: string): Promise<void>;
    /** adds Base64 data to the end of a file */
    append(path: string, directory: string, contents: string): Promise<void>;
    remove(path: string, directory: string): Promise<void>;
    /** removes a folder with its contents; does nothing if it is missing */
    removeFolder(path: string, directory: string): Promise<void>;
    /** returns an address from which pages can load a file; rejects if it is missing */
    addressOf(path: string, directory: string): Promise<string>;
  };
  /**
   * opens another site's sign-in page; returns the address to which that site sends people back into the
   * mobile app
   */
  singleSignOn?: { authenticate(request: { url: string; customScheme: string }): Promise<{ url?: string }> };
  /** offers a file to other applications on the device */
  share(title: string, path: string, directory: string): Promise<void>;
}

declare global {
  interface Window {
    orvaneShell?: NativeShell;
    /** set by applications that embed this one in a web view */
    isRunningInWebview?: boolean;
  }
}

export const nativeShell = (): NativeShell | undefined => window.orvaneShell;

export const isNativeApp = () => nativeShell() !== undefined;
