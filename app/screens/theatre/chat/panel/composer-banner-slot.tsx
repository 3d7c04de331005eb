import type { ReactNode } from 'react';
import { ChatConnectingTray, ChatLoginRefusedTray } from '../room';

export interface ComposerBannerSlotProps {
  disconnectedSettled: boolean;
  viewerBanned: boolean;
  /** Opens the login. Set only while chat refuses the viewer's present one. */
  onLogInAgain?: () => void;
  /** The banner of the room's mode or the viewer's restriction, if one applies. */
  modeTray: ReactNode;
  /** The banner that says chat is ahead of the video. Every other banner comes first. */
  aheadBanner?: ReactNode;
  replyFlowActive: boolean;
  resubShareActive: boolean;
  bannerFill?: string;
}

/** The one banner above the composer. A lost connection comes before the room's mode. */
export function ComposerBannerSlot(props: ComposerBannerSlotProps) {
  // A ban closes the socket on purpose.
  if (props.disconnectedSettled && !props.viewerBanned) {
    return props.onLogInAgain ? (
      <ChatLoginRefusedTray onLogIn={props.onLogInAgain} backgroundColor={props.bannerFill} />
    ) : (
      <ChatConnectingTray backgroundColor={props.bannerFill} />
    );
  }
  return props.replyFlowActive || props.resubShareActive ? null : props.modeTray || props.aheadBanner;
}
