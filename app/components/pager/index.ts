export * from './collapsible-tabs-frame';
export * from './tab-pager';
export {
  type TabsPanelScrollProps,
  useRegroupTabsPanel,
  useRewindTabsPanel,
  useTabsPanelCollapsedInsetTop,
  useTabsPanelInsetTop,
  useTabsPanelScroll,
} from './tabs-panel';
