export { type Attention, INTRODUCES_MS, SPEAKS_MS } from './rules';
export { useSpeaking } from './speaking';
export { noteArrival, useIsLayerOpen, useIsOnlyWatching, useIsPromptOpen, useShown, useTurn } from './turns';
