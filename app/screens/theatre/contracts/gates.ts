import type { ContentGate } from '#app/screens/shared/content-gates';

/** The kinds of gate that block playback. */
export type GateKind = 'restricted' | 'banned' | ContentGate;
