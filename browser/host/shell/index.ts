import './shell.css';
import { HOST_NAVIGATION_MODULE } from '#app/host';
import { TOKEN_KEY } from '../../device';
import { type SurfaceProps, startSurface } from '../../surface';
import { playHostModule } from '../registry';
import { savedScreens } from './history';
import { mountLoginPrompt } from './login-prompt';
import { playNotices } from './notice';
import { playRecaps } from './recaps';
import { LOGIN_PROMPT, type Screen, THEATRE } from './screens';
import { createStack } from './stack';
import { createTabs } from './tabs';
import { playTheatre } from './theatre';

/** The stack to start with: the one before a reload, else the theatre that ?channel= asks for. */
function firstScreens(channelLogin: unknown, hasPortraitRendition: unknown): Screen[] {
  const isSignedIn = localStorage.getItem(TOKEN_KEY) !== null;
  const saved = savedScreens()?.filter(({ name }) => !(isSignedIn && name === LOGIN_PROMPT));
  return (
    saved ??
    (channelLogin
      ? [{ name: THEATRE, props: { channelLogin, hasPortraitRendition: hasPortraitRendition === true } }]
      : [])
  );
}

/** Plays the host's screens: a tab bar, and a stack of embedded surfaces above it. */
export function startShell(
  container: HTMLElement,
  { channel, hasPortraitRendition, ...homeProps }: SurfaceProps,
): void {
  const screens = firstScreens(channel, hasPortraitRendition);
  const tabs = createTabs(container, { isAppLaunchDestination: screens.length === 0, ...homeProps });
  const stack = createStack(container, ({ name, props }, layer) => {
    if (name !== LOGIN_PROMPT) return startSurface(name, props, layer);
    mountLoginPrompt(layer, () => stack.dismiss(LOGIN_PROMPT));
    return () => layer.replaceChildren();
  });
  stack.subscribe(() => tabs.setCovered(stack.screens().length > 0));

  playNotices(container);
  playRecaps();
  playTheatre(container, stack);
  playHostModule(HOST_NAVIGATION_MODULE, {
    openLoginPrompt: () => stack.present({ name: LOGIN_PROMPT, props: {} }),
  });

  container.classList.add('shell');
  stack.show(screens);
}
