import { isPluginAvailable, registerPlugin } from './plugin-runtime';

const NAME = 'BrowserLauncher';

async function openInNewTab({ url }: { url: string }): Promise<{ success: boolean; url: string }> {
  window.open(url, '_blank', 'noopener,noreferrer');
  return { success: true, url };
}

export const BrowserLauncher = registerPlugin(NAME, {
  launchBrowserWithUrl: openInNewTab,
  openInAppWebView: openInNewTab,
});

export const isBrowserLauncherAvailable = (): boolean => isPluginAvailable(NAME);
