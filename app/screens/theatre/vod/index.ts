export * from './host-handoff';
export * from './route-fork';
