export * from './bottom-scrim';
export * from './content-labels-tag';
export * from './focus-outline';
export * from './layout';
export * from './live-pill-dot-icon';
export * from './nested-horizontal-scroll-guard';
export * from './styles';
