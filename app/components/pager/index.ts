export * from './collapsible-tabs-frame';
export * from './tab-pager';
export {
  type TabsPanelScrollProps,
  useIsTabsPanelActive,
  useRegroupTabsPanel,
  useRewindTabsPanel,
  useTabsPanelCollapsedInsetTop,
  useTabsPanelInsetTop,
  useTabsPanelScroll,
} from './tabs-panel';
