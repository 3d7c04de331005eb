import type { MessageDescriptor } from 'react-intl';
import { HOST_EVENTS } from '#app/host';
import { hasLogin } from '../../device';
import { button, element } from '../../element';
import { type SurfaceProps, startSurface } from '../../surface';
import { openDeveloperMenu } from '../developer-menu';
import { emitHostEvent, repeatState } from '../registry';
import { BELL_ICON, mountActivity, reportActivityVisible } from './activity';
import { mountDirectory } from './browse';
import { mountOwnProfile, reportOwnProfileVisible } from './profile';
import { ACTIVITY, CHANNEL_PROFILE, DIRECTORY, FEED } from './screens';
import { localised, messages } from './texts';

interface Tab {
  label: MessageDescriptor;
  /** An SVG path in a box of 24. */
  icon: string;
  surface: string;
  /**
   * Fills the tab's layer, when the tab is first seen. If a guest sees something else there, it returns what empties the
   * layer, and is called again after a login or log-out.
   */
  mount(layer: HTMLElement, homeProps: SurfaceProps): (() => void) | undefined;
  /** Tells the tab's surface whether the viewer sees it. */
  reportVisible?(visible: boolean): void;
}

let isFeedVisible = true;

const TABS: Tab[] = [
  {
    label: { id: 'HostTabs.home', defaultMessage: 'Home' },
    icon: 'M12 3 3 11v10h6v-6h6v6h6V11z',
    surface: FEED,
    mount: (layer, homeProps) => void startSurface(FEED, homeProps, layer),
    reportVisible(visible) {
      if (isFeedVisible !== visible) emitHostEvent(HOST_EVENTS.feedVisibility, { visible });
      isFeedVisible = visible;
    },
  },
  {
    label: messages.browse,
    icon: 'M4 4h7v7H4zM13 4h7v7h-7zM4 13h7v7H4zM13 13h7v7h-7z',
    surface: DIRECTORY,
    mount: (layer) => void mountDirectory(layer),
  },
  {
    label: { id: 'HostTabs.activity', defaultMessage: 'Activity' },
    icon: BELL_ICON,
    surface: ACTIVITY,
    mount: mountActivity,
    reportVisible: reportActivityVisible,
  },
  {
    label: { id: 'HostTabs.profile', defaultMessage: 'Profile' },
    icon: 'M12 3a4.5 4.5 0 1 0 0 9 4.5 4.5 0 0 0 0-9zM4 21v-2c0-3 4-5 8-5s8 2 8 5v2z',
    surface: CHANNEL_PROFILE,
    mount: mountOwnProfile,
    reportVisible: reportOwnProfileVisible,
  },
];

/** The tab bar and its surfaces. A surface starts when its tab is first seen, and stays mounted. */
export function createTabs(container: HTMLElement, homeProps: SurfaceProps) {
  let selected = TABS[0];
  let isCovered = false;
  repeatState(HOST_EVENTS.feedVisibility, () => ({ visible: isFeedVisible }));
  const started = new Map<Tab, { empty: (() => void) | undefined; isSignedIn: boolean }>();

  const views = TABS.map((tab) => {
    const layer = element('div', { className: 'shell-layer' });
    layer.dataset.surface = tab.surface;
    const control = button(() => {
      selected = tab;
      update();
    }, localised(tab.label));
    control.insertAdjacentHTML(
      'afterbegin',
      `<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${tab.icon}"/></svg>`,
    );
    return { tab, layer, control };
  });
  const menu = Object.assign(button(openDeveloperMenu, '⋮'), {
    className: 'shell-menu',
    ariaLabel: 'Developer menu',
    title: 'Developer menu (F2)',
  });
  const root = element(
    'div',
    { className: 'shell-layer shell-tabs' },
    element('div', { className: 'shell-pages' }, ...views.map(({ layer }) => layer)),
    element(
      'nav',
      { className: 'shell-bar', ariaLabel: 'Tabs' },
      ...views.map(({ control }) => control),
      menu,
    ),
  );
  container.append(root);

  function update(): void {
    const isSignedIn = hasLogin();
    root.inert = isCovered;
    root.classList.toggle('shell-signed-in', isSignedIn);
    for (const { tab, layer, control } of views) {
      const isVisible = tab === selected && !isCovered;
      layer.inert = tab !== selected;
      control.ariaCurrent = tab === selected ? 'page' : null;
      tab.reportVisible?.(isVisible);
      const last = started.get(tab);
      if (!isVisible || (last && (!last.empty || last.isSignedIn === isSignedIn))) continue;
      last?.empty?.();
      started.set(tab, { empty: tab.mount(layer, homeProps), isSignedIn });
    }
  }

  return {
    select(surface: string): void {
      selected = TABS.find((tab) => tab.surface === surface) ?? selected;
      update();
    },
    setCovered(covered: boolean): void {
      isCovered = covered;
      update();
    },
  };
}
