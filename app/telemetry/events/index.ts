export * from './commerce-session';
export * from './highlight-pill';
export * from './nimbo-menu';
export * from './subscribe-button';
export * from './ui-interaction';
