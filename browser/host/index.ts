import {
  type BgaSetting,
  createHostEmitter,
  HOST_EVENTS,
  HOST_NAVIGATION_MODULE,
  type HostEvent,
  type HostModule,
  installHost,
} from '#app/host';
import { createBrowserRotation } from './rotation';
import { awaitPreload } from './theatre-preload';

declare global {
  interface Window {
    /** Fires an event of the phone's host by hand: `vexoraHost.emit('feedVisibility', { visible: false })`. */
    vexoraHost: {
      emit: typeof emitHostEvent;
      /** Those of the app shell. Events of other modules go by their full names. */
      events: string[];
    };
  }
}

const SETTINGS_PREFIX = 'host-settings/';

const modules = new Map<string, HostModule>();
// One for all modules: the names of events are unique.
const events = createHostEmitter();

/** Lets the page play one more module of the phone. Methods it lacks are answered by the app's substitutes. */
export function playHostModule(name: string, module: HostModule = {}): void {
  modules.set(name, module);
}

export function emitHostEvent(event: HostEvent | (string & {}), payload?: unknown): void {
  events.emit(Object.hasOwn(HOST_EVENTS, event) ? HOST_EVENTS[event as HostEvent] : event, payload);
}

/** Like a phone, after the caller has gone on. */
const answer = (event: HostEvent, payload: object) => void setTimeout(() => emitHostEvent(event, payload), 0);

async function fetchPreviewJson(url: string): Promise<unknown> {
  const response = await fetch(url);
  if (response.ok) return response.json();
  const code = response.status === 401 ? 'PREVIEW_OTA_AUTHENTICATION_FAILED' : 'PREVIEW_OTA_FAILED';
  throw Object.assign(new Error(`The preview service answered ${response.status}`), { code });
}

/** Plays the phone's host. It shows no screens of its own, so the app goes its own way everywhere. */
export function installBrowserHost(): void {
  const scriptStart = Date.now();
  playHostModule(HOST_NAVIGATION_MODULE, {
    requestActivityState: () => answer('activityState', { visible: true }),
    requestChannelProfileState: (profileSurfaceID: string) =>
      answer('channelProfileState', { profileSurfaceID, visible: true }),
    requestTheatrePresentation: () => answer('theatrePresentation', { presentation: 'fullScreen' }),
  });
  playHostModule('VexoraAppLaunch', {
    getAppInitStartTime: () => Math.round(performance.timeOrigin),
    getScriptHostStartTime: () => scriptStart,
  });
  const getMemory = () => ((navigator as { deviceMemory?: number }).deviceMemory ?? 4) * 1024 ** 3;
  playHostModule('VexoraDeviceInfo', { getTotalMemoryBytes: getMemory });
  playHostModule('VexoraFollowChanges');
  // Like a phone whose owner doesn't want to be followed.
  playHostModule('VexoraRNAdIdentifiers', {
    requestAdIdentifiers: () => answer('adIdentifiers', { advertisingId: '', limitAdTracking: true }),
  });
  let backgroundAudio: BgaSetting = 'always';
  playHostModule('VexoraRNBackgroundAudio', {
    setBgaSetting(setting: BgaSetting) {
      backgroundAudio = setting;
    },
    // What one listens with the page can't tell.
    isBackgroundAudioAllowed: () => backgroundAudio === 'always',
  });
  playHostModule('VexoraRNFeedSettings', { getDeviceMemoryBytes: getMemory });
  playHostModule('VexoraRNPreviewOtaModule', { fetchPreviewJson });
  playHostModule(
    'VexoraScreenOrientation',
    createBrowserRotation((orientation) => emitHostEvent('orientationChanged', { orientation })),
  );
  playHostModule('VexoraSystemPrefs', {
    uses24HourClock: () =>
      new Intl.DateTimeFormat(navigator.language, { hour: 'numeric' }).resolvedOptions().hour12 === false,
  });
  playHostModule('VexoraTheatrePreload', { awaitPreload });
  playHostModule('VexoraUserSettingsModule', {
    getSetting: (key: string) => localStorage.getItem(SETTINGS_PREFIX + key),
    setSetting: async (key: string, text: string) => localStorage.setItem(SETTINGS_PREFIX + key, text),
  });

  installHost({ findModule: (name) => modules.get(name) ?? null, eventsOf: () => events });
  window.vexoraHost = { emit: emitHostEvent, events: Object.keys(HOST_EVENTS) };
}
