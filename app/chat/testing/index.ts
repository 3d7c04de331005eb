export * from './frames';
export * from './fuzz';
export * from './scripted-socket';
