import type { PushService } from './pushService';

interface AppUpdates {
  /** whether there is a newer version */
  check(): Promise<boolean>;
  /** fetches it, tells how far it is in percent, and starts it */
  install(onProgress: (percent: number) => void): Promise<void>;
}

interface ScanRequest {
  /** what people read over the picture of the camera */
  prompt: string;
  format: 'QR_CODE';
  hasTorchButton: boolean;
  /** milliseconds for which the result stays on the screen */
  resultTime: number;
}

/**
 * What the native mobile shell offers the pages it hosts. The shell puts this record on the page before the
 * application starts; in a browser there is none.
 */
export interface NativeShell {
  hideStatusBar(): void;
  /** opens an address in the shell's own browser */
  openInAppBrowser(address: string, windowName?: string): Promise<unknown>;
  push: PushService;
  /** reads a code with the camera; rejects where there is none or it may not be used */
  scan(request: ScanRequest): Promise<{ text: string; cancelled: boolean }>;
  /** newer versions of the application itself; missing where the device's store alone brings them */
  updates?: AppUpdates;
  files: {
    /** Base64 contents of a file, or a rejection when it is not there */
    read(path: string, directory: string): Promise<string>;
    /** replaces the file by these Base64 contents, and makes the folders above it */
    write(path: string, directory: string, contents: string): Promise<void>;
    /** adds Base64 contents to the end of a file */
    append(path: string, directory: string, contents: string): Promise<void>;
    remove(path: string, directory: string): Promise<void>;
    /** with everything in it; one that is not there is no failure */
    removeFolder(path: string, directory: string): Promise<void>;
    /** where this page, and what it frames or plays, can load a file, or a rejection when it is not there */
    addressOf(path: string, directory: string): Promise<string>;
  };
  /** shows a page of another site until it leads to the shell's own scheme, and gives that address */
  singleSignOn?: { authenticate(request: { url: string; customScheme: string }): Promise<{ url?: string }> };
  /** hands a file of the device to other applications, through the device's own sheet */
  share(title: string, path: string, directory: string): Promise<void>;
}

declare global {
  interface Window {
    orvaneShell?: NativeShell;
    /** set by a host web view that embeds the application */
    isRunningInWebview?: boolean;
  }
}

export const nativeShell = (): NativeShell | undefined => window.orvaneShell;

export const isNativeApp = () => nativeShell() !== undefined;
