import './shell.css';
import './page.css';
import type { IntlShape } from 'react-intl';
import { HOST_NAVIGATION_MODULE } from '#app/host';
import { hasLogin } from '../../device';
import { type SurfaceProps, startSurface } from '../../surface';
import { playHostModule } from '../registry';
import { playActivity } from './activity';
import { mountTagList, playBrowse } from './browse';
import { mountClipsPager, playClipsPager } from './clips-pager';
import { savedScreens } from './history';
import { mountLoginPrompt } from './login-prompt';
import { playNotices } from './notice';
import { mountProfile, playProfiles } from './profile';
import { playRecaps } from './recaps';
import {
  CHANNEL_PROFILE,
  CLIPS_PAGER,
  DIRECTORY,
  LOGIN_PROMPT,
  type Screen,
  TAG_LIST,
  THEATRE,
  VIDEO_PLAYER,
} from './screens';
import { createStack } from './stack';
import { createTabs } from './tabs';
import { setLocalisation } from './texts';
import { playTheatre } from './theatre';
import { mountVideoPlayer, playVideoPlayer } from './video-player';

/** The stack to start with: the one before a reload, else what the address asks for. */
function firstScreens({ channel: channelLogin, videoId }: SurfaceProps): Screen[] {
  // A pager's session ends with the grid that opened it.
  const saved = savedScreens()?.filter(
    ({ name }) => name !== CLIPS_PAGER && !(name === LOGIN_PROMPT && hasLogin()),
  );
  if (saved) return saved;
  if (videoId) return [{ name: VIDEO_PLAYER, props: { videoId } }];
  return channelLogin ? [{ name: THEATRE, props: { channelLogin } }] : [];
}

/** Plays the host's screens: a tab bar, and a stack of embedded surfaces above it. */
export function startShell(
  container: HTMLElement,
  { channel, videoId, ...homeProps }: SurfaceProps,
  localisation: Promise<IntlShape>,
): void {
  const screens = firstScreens({ channel, videoId });
  setLocalisation(localisation);
  const tabs = createTabs(container, { isAppLaunchDestination: screens.length === 0, ...homeProps });
  const stack = createStack(container, (screen, layer) => {
    const { name, props } = screen;
    const close = (): void => stack.remove(screen);
    if (name === TAG_LIST) return mountTagList(props, layer, close);
    if (name === VIDEO_PLAYER) return mountVideoPlayer(props, layer, close);
    if (name === CLIPS_PAGER) return mountClipsPager(props, layer, close);
    if (name === CHANNEL_PROFILE) return mountProfile(props, layer);
    if (name !== LOGIN_PROMPT) return startSurface(name, props, layer);
    mountLoginPrompt(layer, () => stack.dismiss(LOGIN_PROMPT));
    return () => layer.replaceChildren();
  });
  stack.subscribe(() => tabs.setCovered(stack.screens().length > 0));

  playActivity();
  playBrowse(stack, () => tabs.select(DIRECTORY));
  playClipsPager(stack);
  playNotices(container);
  playProfiles(stack);
  playRecaps(stack);
  playTheatre(container, stack);
  playVideoPlayer(stack);
  playHostModule(HOST_NAVIGATION_MODULE, {
    openLoginPrompt: () => stack.present({ name: LOGIN_PROMPT, props: {} }),
  });

  container.classList.add('shell');
  stack.show(screens);
}
