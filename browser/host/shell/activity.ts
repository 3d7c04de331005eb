import { HOST_EVENTS, HOST_NAVIGATION_MODULE, hostNavigation } from '#app/host';
import { button, element } from '../../element';
import { startSurface } from '../../surface';
import { answerWithEvent, emitHostEvent, playHostModule } from '../registry';
import { ACTIVITY } from './screens';

/** An SVG path in a box of 24. */
export const BELL_ICON =
  'M12 3a6 6 0 0 0-6 6v5l-2 3v1h16v-1l-2-3V9a6 6 0 0 0-6-6zM9.5 19.5a2.5 2.5 0 0 0 5 0z';

let isVisible = false;

export function reportActivityVisible(visible: boolean): void {
  if (visible === isVisible) return;
  isVisible = visible;
  emitHostEvent(HOST_EVENTS.activityState, { visible });
}

interface Panel {
  title: string;
  text: string;
  /** An SVG path in a box of 24. */
  picture: string;
  hasDirectoryButton?: boolean;
}

/** What the host shows in each area that the Activity screen leaves to it, by the area's id. */
const PANELS: Record<string, Panel> = {
  'activity-tab-notifications': {
    title: 'Nothing new yet',
    text: 'You’ll see it here when a channel that you follow goes live.',
    picture: BELL_ICON,
    hasDirectoryButton: true,
  },
  'activity-tab-whispers': {
    title: 'No whispers yet',
    text: 'Your private messages with other viewers will be here.',
    picture:
      'M6 3h12a4 4 0 0 1 4 4v7a4 4 0 0 1-4 4h-6l-5 4v-4H6a4 4 0 0 1-4-4V7a4 4 0 0 1 4-4zm1.5 6a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3zM12 9a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3zm4.5 0a1.5 1.5 0 1 0 0 3 1.5 1.5 0 0 0 0-3z',
  },
};

function createPanel({ title, text, picture, hasDirectoryButton }: Panel): HTMLElement {
  const panel = element(
    'div',
    { className: 'shell-panel' },
    element('h2', {}, title),
    element('p', {}, text),
  );
  panel.insertAdjacentHTML(
    'afterbegin',
    `<svg viewBox="0 0 24 24" aria-hidden="true"><path fill-rule="evenodd" d="${picture}"/></svg>`,
  );
  if (hasDirectoryButton) panel.append(button(() => hostNavigation.openDirectory(), 'Browse channels'));
  return panel;
}

/** The Activity tab: the app's screen, with the host's panels in its areas. */
export function mountActivity(layer: HTMLElement): void {
  new MutationObserver(() => {
    for (const [id, panel] of Object.entries(PANELS)) {
      layer.querySelector(`[data-testid="${id}"]:empty`)?.append(createPanel(panel));
    }
  }).observe(layer, { childList: true, subtree: true });
  startSurface(ACTIVITY, {}, layer);
}

export function playActivity(): void {
  playHostModule(HOST_NAVIGATION_MODULE, {
    requestActivityState: () => answerWithEvent(HOST_EVENTS.activityState, { visible: isVisible }),
  });
}
