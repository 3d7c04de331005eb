export { type Attention, outranks, SPEAKS_MS } from './rules';
export { useShown, useTurn } from './turns';
