import type { TheatreLayoutMode } from '#app/theatre-session';
import { resolveChannelSkinsRibbonSlot } from '../../layout';

export const RIBBON_HEIGHT = 48;

export function resolveChannelSkinsRibbonPlacement<Ribbon>(
  stageMode: TheatreLayoutMode,
  ribbon: Ribbon | null,
) {
  if (!ribbon) return { belowPlayer: null, strip: null, inset: 0 };
  return resolveChannelSkinsRibbonSlot(stageMode) === 'player-bottom-strips'
    ? { belowPlayer: null, strip: ribbon, inset: RIBBON_HEIGHT }
    : { belowPlayer: ribbon, strip: null, inset: 0 };
}

interface RibbonFacts {
  presentationHasRibbon: boolean;
  adIsPlaying: boolean;
  channelSkinsHasSlot: boolean;
  activeGate: boolean;
}

export const shouldSuppressChannelSkinsRibbon = (facts: RibbonFacts): boolean =>
  !facts.presentationHasRibbon || facts.adIsPlaying || !facts.channelSkinsHasSlot || facts.activeGate;
