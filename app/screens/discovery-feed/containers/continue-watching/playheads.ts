import { createStore } from 'zustand/vanilla';

interface Playhead {
  seconds: number;
  /** The service's resume point when this playhead was stored. A newer resume point replaces the playhead. */
  nodePosition: number;
}

/** How far the feed has played each video, by id. Outlives the cards, which unmount as the viewer scrolls. */
const playheads = createStore<Readonly<Record<string, Playhead>>>(() => ({}));

export const rememberPlayhead = (vodId: string, playhead: Playhead): void =>
  playheads.setState({ [vodId]: playhead });

export function peekPlayhead(vodId: string, nodePosition: number): number | undefined {
  const playhead = playheads.getState()[vodId];
  return playhead?.nodePosition === nodePosition ? playhead.seconds : undefined;
}

export const resetPlayheads = (): void => playheads.setState({}, true);
