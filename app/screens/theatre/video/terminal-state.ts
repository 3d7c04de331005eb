/*
 * Pure predicates over the theatre's stage, its chat-only and audio-only modes and the channel's
 * state. The two Corvale predicates share one test of whether its video is showing, and the
 * overlay takes the terminal verdict as an input instead of deriving it.
 */
import type { SourceGroup } from '#app/player';
import type { TheatreChannel, TheatreStage } from '#app/theatre-session';
import type { VideoAccessTokenState } from './access-token';

interface StageFacts {
  theatreStage: TheatreStage;
  chatOnlyModeActive: boolean;
  audioOnlyModeActive: boolean;
}

const isCorvaleVideo = ({ theatreStage, chatOnlyModeActive, audioOnlyModeActive }: StageFacts): boolean =>
  theatreStage === 'corvale' && !chatOnlyModeActive && !audioOnlyModeActive;

/** Whether the Corvale stage is in use. Assumed true until the stream's source groups are known. */
export const corvaleOwnsStage = ({
  splitViewEnabled,
  resolvedSourceGroups,
  isPortrait,
  ...stage
}: StageFacts & {
  splitViewEnabled: boolean;
  /**
   * An empty list passes. In portrait Corvale video, ['landscape'] gives false unless split view
   * is on.
   */
  resolvedSourceGroups: readonly SourceGroup[];
  isPortrait: boolean;
}): boolean =>
  isCorvaleVideo(stage) &&
  isPortrait &&
  (splitViewEnabled || resolvedSourceGroups.length === 0 || resolvedSourceGroups.includes('portrait'));

/** The broadcast is over, or there was none. */
export const isTheatreTerminalState = (
  channel: TheatreChannel | null | undefined,
  isLive: boolean,
  tokenStatus: VideoAccessTokenState['status'],
): boolean => Boolean(channel) && (!isLive || tokenStatus === 'offline');

/**
 * Orientation and source groups play no part here, unlike in corvaleOwnsStage.
 */
export const shouldShowCorvaleTerminalOverlay = ({
  terminal,
  pipSettled,
  isTheatreDocked,
  ...stage
}: StageFacts & { terminal: boolean; pipSettled: boolean; isTheatreDocked: boolean }): boolean =>
  terminal && isCorvaleVideo(stage) && !pipSettled && !isTheatreDocked;
