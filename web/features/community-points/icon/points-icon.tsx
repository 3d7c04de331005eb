/*
 * Shows a channel's own points image, the default glyph when it has none, or the Zibs glyph.
 * `CommunityPointsIcon` reads the context and passes it to `ChannelIcon`, whose query runs only
 * when the context is not loaded. The view then picks the image from whichever source applies and
 * chooses a rendition to suit the size in pixels.
 */
import { clsx } from 'clsx';
import { use } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { SourceIconChannelPoints, SourceIconZibs } from '#web/core-ui/icons';
import { buildImageSrcSet, getPluginPlatform, type QueryData, withGraphQL } from '#web/platform';
import { ChannelPointsContext, type PointsImage } from '../core';
import styles from './points-icon.module.css';

const POINTS_ICON_QUERY = graphql(`
  query PortalCommunityPointsIcon($channelLogin: String!) {
    community: user(login: $channelLogin) {
      id
      channel {
        id
        communityPointsSettings { name image { url url2x url4x } }
      }
    }
  }
`);

/** The pixel sizes of a custom image's three renditions. */
export const CustomImageSize = { SMALL: 28, MEDIUM: 56, LARGE: 112 } as const;

/**
 * Widths in CSS pixels. Only `xlarge` exceeds the smallest rendition, so it alone gets a single
 * larger file.
 */
const PIXELS = { xsmall: 12, small: 16, medium: 20, large: 24, xlarge: 50 };

type IconSize = keyof typeof PIXELS;
type Answer = DocumentType<typeof POINTS_ICON_QUERY>;

/**
 * Up to 28 pixels the browser chooses by screen density from all three renditions. From there up
 * to 56 the 2x file is used, so 50 gives `url2x`, and up to 112 the 4x file. Anything larger goes
 * back to the full set.
 */
function renditionOf({ url, url2x, url4x }: PointsImage, pixels: number): { src: string; srcSet?: string } {
  // A missing rendition is replaced by the base image, so the choice below always has an address.
  const renditions = { url, url2x: url2x ?? url, url4x: url4x ?? url };
  if (pixels <= CustomImageSize.SMALL || pixels > CustomImageSize.LARGE) return buildImageSrcSet(renditions);
  return { src: pixels <= CustomImageSize.MEDIUM ? renditions.url2x : renditions.url4x };
}

interface ChannelIconProps {
  channelLogin: string;
  iconSize: IconSize;
  isLoaded: boolean;
  pointIcon: PointsImage | null;
}

function ChannelIconView({
  iconSize,
  isLoaded,
  pointIcon,
  data,
}: ChannelIconProps & { data?: QueryData<Answer> }) {
  const pixels = PIXELS[iconSize];
  // Once the context is loaded its answer is final: a null `pointIcon` means the default glyph,
  // even if query data is at hand.
  const image = isLoaded ? pointIcon : data?.community?.channel?.communityPointsSettings?.image;
  if (!image) return <SourceIconChannelPoints size={pixels} />;
  // On native platforms the size is set inline, and the size class is left out.
  const isNative = getPluginPlatform() !== 'web';
  return (
    <span
      className={clsx(styles.container, !isNative && styles[iconSize])}
      style={isNative ? { width: pixels, height: pixels } : undefined}
    >
      <img alt="" {...renditionOf(image, pixels)} />
    </span>
  );
}

/**
 * Skips the query when there is no login to ask for, or when the context already holds the answer.
 */
const ChannelIcon = withGraphQL<
  ChannelIconProps,
  Answer,
  { channelLogin: string },
  { data?: QueryData<Answer> }
>(POINTS_ICON_QUERY, { skip: ({ channelLogin, isLoaded }) => !channelLogin || isLoaded })(ChannelIconView);

interface CommunityPointsIconProps {
  channelLogin?: string;
  iconType?: 'points' | 'zibs';
  iconSize?: IconSize;
}

/** A channel's points image, or the default glyph. Queries the image unless `ChannelPointsContext` is loaded. */
export function CommunityPointsIcon({
  channelLogin = '',
  iconType,
  iconSize = 'medium',
}: CommunityPointsIconProps) {
  const { isLoaded, pointIcon } = use(ChannelPointsContext.Context);
  // The Zibs glyph is the same for all channels, so this returns before anything is queried.
  if (iconType === 'zibs') return <SourceIconZibs size={PIXELS[iconSize]} />;
  return (
    <ChannelIcon channelLogin={channelLogin} iconSize={iconSize} isLoaded={isLoaded} pointIcon={pointIcon} />
  );
}
