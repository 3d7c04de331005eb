export { ActiveModsContext, ActiveModsProvider } from './context';
export { type Moderator, useActiveMods } from './use-active-mods';
