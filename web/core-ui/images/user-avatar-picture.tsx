/*
 * Shows a channel's avatar by nesting three parts: a region that sets the accent colour, a ring
 * that uses it while the channel is live, and the round picture. The outer group carries the live
 * or offline state as its accessible name.
 */
import { formatMessage } from '#web/platform';
import { LiveLabel } from '../labels';
import { LayoutBox } from '../layout';
import { Avatar } from './avatar';
import { AvatarHalo, type AvatarHaloProps } from './avatar-halo';
import { ChannelColorRegion } from './channel-color-region';

/**
 * `size` is left out of the ring's props because here it means the picture, not the ring.
 */
export interface UserAvatarPictureProps extends Omit<AvatarHaloProps, 'size' | 'children'> {
  displayName: string;
  login: string;
  /**
   * Without an address the login is withheld from `Avatar`, which then shows the silhouette
   * instead of an initial.
   */
  profileImageURL?: string | null;
  /**
   * Anything but three or six hex digits is ignored, and the accent stays as it was.
   */
  primaryColorHex?: string | null;
  isLive?: boolean;
  /** The picture's width in CSS pixels. */
  size?: number;
}

const OWNER = { _: 'UserAvatarPicture' };

/** What the ring and its gap add to the picture's width. */
const RING_PX = 8;

/**
 * The "inherit" mask reads `--mask-background`, which `AvatarHalo` sets on the ring; without that
 * variable the badge's outline is transparent.
 */
function LiveIndicator({ width }: { width: number }) {
  return (
    <LayoutBox
      className="user-avatar-card__live"
      position="absolute"
      display="flex"
      alignItems="center"
      justifyContent="center"
      width={width}
    >
      <LayoutBox className="live-indicator-container" display="inline-flex" borderRadius="large">
        <LiveLabel label={formatMessage('LIVE', OWNER)} maskBackground="inherit" />
      </LayoutBox>
    </LayoutBox>
  );
}

/** A channel's avatar in a ring. While the channel is live, the ring has its colour and a badge. */
export function UserAvatarPicture({
  displayName,
  login,
  profileImageURL,
  primaryColorHex,
  isLive,
  size = 64,
  ...rest
}: UserAvatarPictureProps) {
  // A picture of 64 pixels gets a ring of 72. The badge's box has the same width, which centres
  // the badge on the ring.
  const ringSize = size + RING_PX;
  return (
    <LayoutBox
      position="relative"
      role="group"
      aria-label={
        isLive ? formatMessage('Channel is Live', OWNER) : formatMessage('Channel is Offline', OWNER)
      }
    >
      <ChannelColorRegion inputColor={primaryColorHex}>
        <AvatarHalo
          size={ringSize}
          status={isLive ? 'live' : 'offline'}
          indicator={isLive && <LiveIndicator width={ringSize} />}
          {...rest}
        >
          <Avatar
            alt={displayName}
            size={size}
            src={profileImageURL}
            userLogin={profileImageURL ? login : undefined}
          />
        </AvatarHalo>
      </ChannelColorRegion>
    </LayoutBox>
  );
}
