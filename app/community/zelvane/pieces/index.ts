export {
  useZelvaneBandContentHeightPx,
  useZelvaneBandInsetXPx,
  useZelvaneBandInsetYPx,
  ZELVANE_BANNER_HEIGHT_PX,
} from './band';
export { ZelvaneBannerTitle } from './banner-title';
export { ChannelAvatar, ChannelAvatars } from './channel-avatars';
export { ZelvaneCountdown } from './countdown';
export { ZelvaneCrossFade } from './cross-fade';
export { CHEST_ICON_SIZE, GIFT_ICON_SIZE, ZelvaneCtaIcon, type ZelvaneCtaIconProps } from './cta-icon';
export { ZelvaneAnimatedSection, ZelvanePanelTransition, ZelvaneScaleIn } from './entrances';
export { ZelvaneMarqueeEmotes } from './marquee-emotes';
export { Picture } from './picture';
export { ZelvaneProgressPercent } from './progress-percent';
export { ZelvaneMythicRoulette } from './roulette';
export { ScrollingText } from './scrolling-text';
