/*
 * Three marquee pages built around a Lottie animation: thanks with the avatar, sub badges, and
 * ad-free viewing. Each page maps the image names inside its animation to pictures and passes that
 * mapping, with a loader, to useMarqueeLottieSource. The result goes to MarqueePageFrame, which
 * plays it above the caption while the page is active. The loader is passed uncalled, so an
 * animation isn't loaded before its page is first active.
 */
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { useOrientation } from '#app/host';
import { endpoints } from '#app/platform';
import {
  DEFAULT_BADGE_PNG,
  KERNEL_1_PNG,
  loadChannelSupportAnimation,
  loadPopcornAnimation,
  loadSubBadgesAnimation,
  THANKS_GLOW_PNG,
} from '../../art';
import { creatorRingColorFilters } from './accent';
import { MarqueePageFrame, MarqueeText } from './frame';
import { useMarqueeLottieSource } from './lottie-source';

const messages = defineMessages({
  thanks: { id: 'yAtlUH', defaultMessage: 'Thanks for supporting {channelName}!' },
  badgesTitle: { id: 'kJL6a6', defaultMessage: 'Show off your sub badge!' },
  badgesDetail: { id: '34hSMx', defaultMessage: "Unlock new Sub Badges the longer you're subscribed." },
  adFree: { id: 'zAfuK1', defaultMessage: 'Never miss a thing with ad-free viewing!' },
});

/**
 * A function, so that the endpoints are read when a page renders and not when the module loads.
 */
const staticAsset = (path: string) => `${endpoints().staticAssets}/${path}`;

/**
 * The caption grows upwards over the art, so the lower landscape page allows one line less.
 */
function LongTitle({ text }: { text: string }) {
  return <MarqueeText numberOfLines={useOrientation().isLandscape ? 2 : 3}>{text}</MarqueeText>;
}

interface ChannelSupportPageProps {
  channelName: string | null;
  avatarUrl?: string;
  /** The avatar as a data URI. Used only when there is no `avatarUrl`. */
  avatarDataUri?: string;
  /**
   * Starts loading the animation the first time it is true, and plays it only while it is true.
   */
  isActive: boolean;
  /** A text that replaces the thanks. */
  messageOverride?: string;
  accentColor?: string;
}

/** Thanks the viewer, with the channel's avatar in rings of its colour. */
export function MarqueeChannelSupportPage(props: ChannelSupportPageProps) {
  const { channelName, isActive, messageOverride, accentColor } = props;
  const { formatMessage } = useIntl();
  const avatar = props.avatarUrl ?? props.avatarDataUri;
  // A new object on each render is fine, because the hook compares mappings by their JSON text.
  // Without an avatar img_1 is left out, and the hook's composition makes that image transparent.
  const mapping = {
    img_0: staticAsset('dravenne-static-assets/sub-benefits-marquee-star-sprite.png'),
    ...(avatar && { img_1: avatar }),
    img_2: staticAsset('c3-vg/recap/common/motion/cosmic-aura.png'),
    img_3: THANKS_GLOW_PNG,
  };
  // Without an accent colour the filters are undefined and the rings keep the animation's own
  // colours. With one, the cached list keeps its identity across renders.
  return (
    <MarqueePageFrame
      animation={useMarqueeLottieSource(loadChannelSupportAnimation, mapping, isActive)}
      playing={isActive}
      colorFilters={creatorRingColorFilters(accentColor)}
      caption={<LongTitle text={messageOverride ?? formatMessage(messages.thanks, { channelName })} />}
      testID="marquee-channel-support-page"
    />
  );
}

interface SubBadgesPageProps {
  badges: readonly { imageUrl: string }[];
  isActive: boolean;
}

/**
 * Shows the channel's first three badges in the animation, with the default badge for any that are
 * missing.
 */
export function MarqueeSubBadgesPage({ badges, isActive }: SubBadgesPageProps) {
  const { formatMessage } = useIntl();
  const { isLandscape } = useOrientation();
  // An index past the end of the list gives the default picture, so an empty list still fills
  // every slot.
  const badge = (index: number) => badges[index]?.imageUrl ?? DEFAULT_BADGE_PNG;
  // The slots run against the order of the badges: the first one, which has the lowest month
  // requirement when the list comes from transformMarqueeData, goes to img_3 and the third to
  // img_1.
  const mapping = {
    img_0: DEFAULT_BADGE_PNG,
    img_3: badge(0),
    img_2: badge(1),
    img_1: badge(2),
    img_4: THANKS_GLOW_PNG,
  };
  return (
    <MarqueePageFrame
      animation={useMarqueeLottieSource(loadSubBadgesAnimation, mapping, isActive)}
      playing={isActive}
      caption={
        <>
          <MarqueeText type={isLandscape ? 'heading' : 'title'} numberOfLines={isLandscape ? 1 : 2}>
            {formatMessage(messages.badgesTitle)}
          </MarqueeText>
          <MarqueeText type="caption" numberOfLines={2}>
            {formatMessage(messages.badgesDetail)}
          </MarqueeText>
        </>
      }
      testID="marquee-sub-badges-page"
    />
  );
}

export function MarqueePopcornPage({ isActive }: { isActive: boolean }) {
  const { formatMessage } = useIntl();
  // These keys are image names too, and must match the ones in the popcorn animation.
  const mapping = {
    popcornBagPng: staticAsset('c3-vg/recap/common/3D/opt/PopCorn.png'),
    kernelType1: KERNEL_1_PNG,
    kernelType2: staticAsset('dravenne-static-assets/sub-benefits-marquee-kernel-2.png'),
  };
  return (
    <MarqueePageFrame
      animation={useMarqueeLottieSource(loadPopcornAnimation, mapping, isActive)}
      playing={isActive}
      caption={<LongTitle text={formatMessage(messages.adFree)} />}
      testID="marquee-popcorn-page"
    />
  );
}
