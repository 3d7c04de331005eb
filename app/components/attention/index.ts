export { type Attention, outranks, SPEAKS_MS } from './rules';
export { noteArrival, useIsPromptOpen, useShown, useTurn } from './turns';
