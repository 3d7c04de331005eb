import { HOST_EVENTS, installHost } from '#app/host';
import { setDevice, signIn } from '../device';
import { playAdIdentifiers } from './ad-identifiers';
import { playAdViewability } from './ad-viewability';
import { playAppLaunch } from './app-launch';
import { playBackgroundAudio } from './background-audio';
import { playCast } from './cast';
import { playCrashContext } from './crash-context';
import { playDeveloperMenu } from './developer-menu';
import { playDeviceInfo } from './device-info';
import { playFeedAudio } from './feed-audio';
import { playFeedSettings } from './feed-settings';
import { playFiveMinutePlay } from './five-minute-play';
import { playFollowChanges } from './follow-changes';
import { playMediaSession } from './media-session';
import { playNavigation } from './navigation';
import { playNotifications } from './notifications';
import { playPictureInPicture } from './picture-in-picture';
import { playPreviewOta } from './preview-ota';
import { playPrompts } from './prompts';
import { addHostSwitches, browserHost, emitByName } from './registry';
import { playRotation } from './rotation';
import { playStore } from './store';
import { playSystemPrefs } from './system-prefs';
import { playSystemVolume } from './system-volume';
import { playTheatrePreload } from './theatre-preload';
import { playUserSettings } from './user-settings';

export { addHostSwitches, answerWithEvent, emitHostEvent, playHostModule } from './registry';

/** Plays the phone's host modules, one file each. */
export function installBrowserHost(): void {
  playAdIdentifiers();
  playAdViewability();
  playAppLaunch();
  playBackgroundAudio();
  playCrashContext();
  playCast();
  playDeveloperMenu();
  playDeviceInfo();
  playFeedAudio();
  playFeedSettings();
  playFiveMinutePlay();
  playFollowChanges();
  playMediaSession();
  playNavigation();
  playNotifications();
  playPictureInPicture();
  playPreviewOta();
  playPrompts();
  playRotation();
  playStore();
  playSystemPrefs();
  playSystemVolume();
  playTheatrePreload();
  playUserSettings();
  installHost(browserHost);
  addHostSwitches({ emit: emitByName, events: Object.keys(HOST_EVENTS), setDevice, signIn });
}
