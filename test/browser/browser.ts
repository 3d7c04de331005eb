import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import { delimiter, join } from 'node:path';
import { type Browser, chromium, type Page } from 'playwright-core';

/** The headless shell comes first: it does without all that a window needs, a fifth of the processor's time. */
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
];
const MAC_APPS = ['Google Chrome', 'Chromium', 'Microsoft Edge'];
const WINDOWS_PROGRAMS = [
  'Google/Chrome/Application/chrome.exe',
  'Chromium/Application/chrome.exe',
  'Microsoft/Edge/Application/msedge.exe',
];

const combine = (folders: (string | undefined)[], files: string[]) =>
  files.flatMap((file) => folders.flatMap((folder) => (folder ? join(folder, file) : [])));

export const NO_BROWSER =
  'No Chromium or Chrome found. Install one (Debian: apt-get install chromium-headless-shell), or set CHROMIUM to its path.';

/** The installed browser: the setting CHROMIUM, else the first on PATH or in the usual places of macOS and Windows. */
export function findChromium(): string | null {
  const { env } = process;
  if (env.CHROMIUM) return existsSync(env.CHROMIUM) ? env.CHROMIUM : null;
  const places = [
    ...combine(env.PATH?.split(delimiter) ?? [], NAMES),
    ...combine(
      ['/Applications', join(homedir(), 'Applications')],
      MAC_APPS.map((name) => `${name}.app/Contents/MacOS/${name}`),
    ),
    ...combine([env.PROGRAMFILES, env['PROGRAMFILES(X86)'], env.LOCALAPPDATA], WINDOWS_PROGRAMS),
  ];
  return places.find((path) => existsSync(path)) ?? null;
}

export const SIZES = {
  portrait: { width: 390, height: 844 },
  landscape: { width: 844, height: 390 },
  tablet: { width: 1024, height: 768 },
  /** With a mouse, so that "/" shows the phone beside its panel. */
  desk: { width: 1440, height: 900 },
};

/**
 * Chromium obeys only the last such list, so this one repeats what matters here of Playwright's. The spare renderer and
 * the pages of the address bar are added: they took a third of the processor's time.
 */
const DISABLED_FEATURES = [
  'AvoidCorsURLLoaderRestartOnRedirect',
  'AvoidUnnecessaryBeforeUnloadCheckSync',
  'DestroyProfileOnBrowserClose',
  'HttpsFirstBalancedModeAutoEnable',
  'HttpsUpgrades',
  'MediaRouter',
  'OptimizationHints',
  'PaintHolding',
  'SuppressFullscreenFromUnfocusedView',
  'ThirdPartyStoragePartitioning',
  'SpareRendererForSitePerProcess',
  'WebUIOmniboxAimPopup',
  'WebUIOmniboxFullPopup',
  'WebUIOmniboxPopup',
];

/** Chromium features that compile scripts while they load. Pages start a little sooner, for a quarter more CPU time. */
const BACKGROUND_COMPILATION = ['BackgroundResourceFetch', 'ScriptStreaming'];

export async function launchBrowser(): Promise<Browser> {
  const executablePath = findChromium();
  if (!executablePath) throw new Error(NO_BROWSER);
  // A test's page is open only briefly, beside others that want the processor.
  const isTest = Boolean(process.env.VITEST);
  const disabledFeatures = isTest ? [...DISABLED_FEATURES, ...BACKGROUND_COMPILATION] : DISABLED_FEATURES;
  return chromium.launch({
    executablePath,
    args: [
      '--disable-gpu',
      '--disable-quic',
      '--disable-background-networking',
      '--disable-component-update',
      `--disable-features=${disabledFeatures.join()}`,
      // Optimising a test's scripts takes longer than it saves.
      ...(isTest ? ['--js-flags=--single-threaded --no-turbofan --no-maglev', '--process-per-site'] : []),
    ],
  });
}

let shared: Browser | undefined;

/** The browser of a test worker. Its files share it, as they share their modules, and it ends with the worker. */
export async function openBrowser(): Promise<Browser> {
  if (!shared?.isConnected()) shared = await launchBrowser();
  return shared;
}

/**
 * Without a GPU, drawing is most of a page's cost: use a `pixelRatio` of 1 where nobody looks at the pixels. The page is in
 * English whatever the system speaks, since tests look for its texts.
 */
export async function openPage(
  browser: Browser,
  size: keyof typeof SIZES = 'portrait',
  pixelRatio = 2,
  locale = 'en-US',
): Promise<Page> {
  const context = await browser.newContext({
    viewport: SIZES[size],
    colorScheme: 'dark',
    hasTouch: size !== 'desk',
    deviceScaleFactor: pixelRatio,
    locale,
  });
  // An upper bound for a slow machine. A step in `expect.poll` can take it twice, and should still fail before its test does:
  // only the step's error tells what was missing.
  context.setDefaultTimeout(60_000);
  return context.newPage();
}
