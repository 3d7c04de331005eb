import { hostVisibility } from '#app/host';
import { button, element } from '../../element';
import { type SurfaceProps, startSurface } from '../../surface';
import { emitHostEvent } from '../registry';
import { FEED } from './screens';

interface Tab {
  label: string;
  /** An SVG path in a box of 24. */
  icon: string;
  surface: string;
  /** Tells the tab's surface whether the viewer sees it. */
  reportVisible(visible: boolean): void;
}

const TABS: Tab[] = [
  {
    label: 'Home',
    icon: 'M12 3 3 11v10h6v-6h6v6h6V11z',
    surface: FEED,
    reportVisible(visible) {
      // Reading also makes the app listen, so a feed that is still loading doesn't miss the event.
      if (hostVisibility.getIsVisible() !== visible) emitHostEvent('feedVisibility', { visible });
    },
  },
];

/** The tab bar and its surfaces. A surface starts when its tab is first seen, and stays mounted. */
export function createTabs(container: HTMLElement, homeProps: SurfaceProps) {
  let selected = TABS[0];
  let isCovered = false;
  const started = new Set<Tab>();

  const views = TABS.map((tab) => {
    const layer = element('div', { className: 'shell-layer' });
    layer.dataset.surface = tab.surface;
    const control = button(() => {
      selected = tab;
      update();
    }, tab.label);
    control.insertAdjacentHTML(
      'afterbegin',
      `<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${tab.icon}"/></svg>`,
    );
    return { tab, layer, control };
  });
  const root = element(
    'div',
    { className: 'shell-layer shell-tabs' },
    element('div', { className: 'shell-pages' }, ...views.map(({ layer }) => layer)),
    element('nav', { className: 'shell-bar', ariaLabel: 'Tabs' }, ...views.map(({ control }) => control)),
  );
  container.append(root);

  function update(): void {
    root.inert = isCovered;
    for (const { tab, layer, control } of views) {
      const isVisible = tab === selected && !isCovered;
      layer.inert = tab !== selected;
      control.ariaCurrent = tab === selected ? 'page' : null;
      tab.reportVisible(isVisible);
      if (!isVisible || started.has(tab)) continue;
      started.add(tab);
      startSurface(tab.surface, tab === TABS[0] ? homeProps : {}, layer);
    }
  }

  return {
    setCovered(covered: boolean): void {
      isCovered = covered;
      update();
    },
  };
}
