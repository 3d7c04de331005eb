export * from './accessibility';
export * from './app-version';
export * from './haptics';
export * from './left-foreground';
export * from './network-type';
export * from './on-reconnect';
export * from './on-return';
