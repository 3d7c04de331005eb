/*
 * Builds the set of source icons in two steps: `createGlyph` turns a list of path strings into a
 * bare svg component, and `makeSourceIcon` wraps that with the size, colour and mirroring props.
 * The paths come from two modules, `shared` for the app's and `own` for the one beside this code.
 * The folder's index re-exports everything from here, so a new export becomes public at once, and
 * its name must not clash with one from `control-icons`.
 */
import * as shared from '#app/components/icons/paths';
import { createGlyph, makeSourceIcon } from './make-source-icon';
import * as own from './paths';

/**
 * `Avatar` shows this as its silhouette when it gets no login, at half the picture's size: 32
 * pixels in a picture of 64.
 */
export const SourceIconAccount = makeSourceIcon(createGlyph('SourceIconAccount', shared.ACCOUNT));
/**
 * The string becomes the `displayName` of both the glyph and its wrapper, which React's developer
 * tools show. Nothing ties it to the name of the export, so a rename has to change both.
 */
export const SourceIconAddFriend = makeSourceIcon(createGlyph('SourceIconAddFriend', own.ADD_FRIEND));
/**
 * The down and right arrows take their paths from `own` but the up arrow from `shared`, so
 * redrawing the three means editing both modules.
 */
export const SourceIconArrowDown = makeSourceIcon(createGlyph('SourceIconArrowDown', own.ARROW_DOWN));
export const SourceIconArrowRight = makeSourceIcon(createGlyph('SourceIconArrowRight', own.ARROW_RIGHT));
export const SourceIconArrowUp = makeSourceIcon(createGlyph('SourceIconArrowUp', shared.ARROW_UP));
/**
 * `glyphs/vodeder.ts` exports an icon of the same name with its path written inline. The two are
 * separate components, and a change of shape in one does not reach the other.
 */
export const SourceIconVodeder = makeSourceIcon(createGlyph('SourceIconVodeder', own.VODEDER));
export const SourceIconVodederFilled = makeSourceIcon(
  createGlyph('SourceIconVodederFilled', own.VODEDER_FILLED),
);
export const SourceIconBan = makeSourceIcon(createGlyph('SourceIconBan', shared.BAN));
export const SourceIconBrowse = makeSourceIcon(createGlyph('SourceIconBrowse', shared.BROWSE));
export const SourceIconChannelPoints = makeSourceIcon(
  createGlyph('SourceIconChannelPoints', shared.CHANNEL_POINTS),
);
export const SourceIconChatRiskFlag = makeSourceIcon(
  createGlyph('SourceIconChatRiskFlag', own.CHAT_RISK_FLAG),
);
export const SourceIconChest = makeSourceIcon(createGlyph('SourceIconChest', own.CHEST));
export const SourceIconClip = makeSourceIcon(createGlyph('SourceIconClip', shared.CLIP));
export const SourceIconCopy = makeSourceIcon(createGlyph('SourceIconCopy', own.COPY));
export const SourceIconCrownFilled = makeSourceIcon(
  createGlyph('SourceIconCrownFilled', shared.CROWN_FILLED),
);
export const SourceIconCrystalBall = makeSourceIcon(
  createGlyph('SourceIconCrystalBall', shared.CRYSTAL_BALL),
);
export const SourceIconDocument = makeSourceIcon(createGlyph('SourceIconDocument', own.DOCUMENT));
export const SourceIconDownload = makeSourceIcon(createGlyph('SourceIconDownload', own.DOWNLOAD));
export const SourceIconDragHandle = makeSourceIcon(createGlyph('SourceIconDragHandle', own.DRAG_HANDLE));
export const SourceIconDrops = makeSourceIcon(createGlyph('SourceIconDrops', shared.DROPS));
export const SourceIconEmbed = makeSourceIcon(createGlyph('SourceIconEmbed', own.EMBED));
export const SourceIconExperiment = makeSourceIcon(createGlyph('SourceIconExperiment', own.EXPERIMENT));
/**
 * The third argument is the side of the square on which the paths are drawn. It sets the `viewBox`
 * and also the default width and height, so this icon is 20 pixels wide unless the caller gives a
 * `size`. A number that doesn't match the path data would crop the shape or leave a margin.
 */
export const SourceIconFacebookLegacy = makeSourceIcon(
  createGlyph('SourceIconFacebookLegacy', own.FACEBOOK_LEGACY, 20),
);
export const SourceIconFilter = makeSourceIcon(createGlyph('SourceIconFilter', shared.FILTER));
export const SourceIconFriends = makeSourceIcon(createGlyph('SourceIconFriends', shared.FRIENDS));
export const SourceIconGift = makeSourceIcon(createGlyph('SourceIconGift', shared.GIFT));
/**
 * This arrow and the next do not ask for mirroring, so they point the same way in right-to-left
 * pages. `InlineStartArrowIcon` and `InlineEndArrowIcon` are the ones that follow the writing
 * direction.
 */
export const SourceIconGlyphArrLeft = makeSourceIcon(
  createGlyph('SourceIconGlyphArrLeft', own.GLYPH_ARR_LEFT),
);
export const SourceIconGlyphArrRight = makeSourceIcon(
  createGlyph('SourceIconGlyphArrRight', own.GLYPH_ARR_RIGHT),
);
export const SourceIconGlyphLength = makeSourceIcon(
  createGlyph('SourceIconGlyphLength', shared.GLYPH_LENGTH),
);
export const SourceIconGlyphViews = makeSourceIcon(createGlyph('SourceIconGlyphViews', shared.GLYPH_VIEWS));
export const SourceIconHalt = makeSourceIcon(createGlyph('SourceIconHalt', own.HALT));
export const SourceIconHeart = makeSourceIcon(createGlyph('SourceIconHeart', shared.HEART));
export const SourceIconHost = makeSourceIcon(createGlyph('SourceIconHost', own.HOST));
export const SourceIconLayout = makeSourceIcon(createGlyph('SourceIconLayout', shared.LAYOUT));
export const SourceIconLock = makeSourceIcon(createGlyph('SourceIconLock', shared.LOCK));
export const SourceIconMegaphone = makeSourceIcon(createGlyph('SourceIconMegaphone', shared.MEGAPHONE));
export const SourceIconMiniPlayerPause = makeSourceIcon(
  createGlyph('SourceIconMiniPlayerPause', shared.MINI_PLAYER_PAUSE),
);
export const SourceIconMiniPlayerPlay = makeSourceIcon(
  createGlyph('SourceIconMiniPlayerPlay', own.MINI_PLAYER_PLAY),
);
export const SourceIconMore = makeSourceIcon(createGlyph('SourceIconMore', shared.MORE));
export const SourceIconNavBackpack = makeSourceIcon(createGlyph('SourceIconNavBackpack', own.NAV_BACKPACK));
export const SourceIconNavChannels = makeSourceIcon(
  createGlyph('SourceIconNavChannels', shared.NAV_CHANNELS),
);
export const SourceIconNavMore = makeSourceIcon(createGlyph('SourceIconNavMore', own.NAV_MORE));
export const SourceIconNavSearch = makeSourceIcon(createGlyph('SourceIconNavSearch', shared.NAV_SEARCH));
export const SourceIconNimbo = makeSourceIcon(createGlyph('SourceIconNimbo', shared.NIMBO));
/**
 * No colour is built into the notification icons. Like the rest, they take the current text colour
 * until the caller passes `fillColor`; "warn", for example, fills the shape with
 * `var(--color-fill-warn)`.
 */
export const SourceIconNotificationError = makeSourceIcon(
  createGlyph('SourceIconNotificationError', shared.NOTIFICATION_ERROR),
);
export const SourceIconNotificationInfo = makeSourceIcon(
  createGlyph('SourceIconNotificationInfo', shared.NOTIFICATION_INFO),
);
export const SourceIconNotificationInfoHollow = makeSourceIcon(
  createGlyph('SourceIconNotificationInfoHollow', shared.NOTIFICATION_INFO_HOLLOW),
);
export const SourceIconNotificationSuccess = makeSourceIcon(
  createGlyph('SourceIconNotificationSuccess', shared.NOTIFICATION_SUCCESS),
);
export const SourceIconNotificationWarning = makeSourceIcon(
  createGlyph('SourceIconNotificationWarning', shared.NOTIFICATION_WARNING),
);
export const SourceIconPermissionsAdd = makeSourceIcon(
  createGlyph('SourceIconPermissionsAdd', own.PERMISSIONS_ADD),
);
export const SourceIconPlay = makeSourceIcon(createGlyph('SourceIconPlay', shared.PLAY));
export const SourceIconPlus = makeSourceIcon(createGlyph('SourceIconPlus', shared.PLUS));
export const SourceIconQuestionMark = makeSourceIcon(
  createGlyph('SourceIconQuestionMark', own.QUESTION_MARK),
);
export const SourceIconRaid = makeSourceIcon(createGlyph('SourceIconRaid', shared.RAID));
export const SourceIconRecommended = makeSourceIcon(createGlyph('SourceIconRecommended', shared.RECOMMENDED));
export const SourceIconRefresh = makeSourceIcon(createGlyph('SourceIconRefresh', own.REFRESH));
export const SourceIconReport = makeSourceIcon(createGlyph('SourceIconReport', shared.REPORT));
export const SourceIconSearchNoResults = makeSourceIcon(
  createGlyph('SourceIconSearchNoResults', own.SEARCH_NO_RESULTS),
);
/**
 * The flag adds `scaleX(var(--writing-dir-flip))` to the style, so the cart turns with the writing
 * direction. The caller's `style` is spread after it, and a `transform` given there replaces the
 * mirroring instead of adding to it. The icon test expects this to be the only mirrored icon in
 * the set.
 */
export const SourceIconShoppingCart = makeSourceIcon(
  createGlyph('SourceIconShoppingCart', own.SHOPPING_CART),
  { mirrorInRtl: true },
);
/**
 * The paths are called `FIT` in the shared module, so a search for the icon's name does not lead
 * to its shape.
 */
export const SourceIconShrink = makeSourceIcon(createGlyph('SourceIconShrink', shared.FIT));
/**
 * The four small icons are drawn on 16 units and are 16 pixels wide by default. With a `size` of
 * 24 they scale up by 24 / 16 = 1.5, strokes and gaps included, so they look heavier than an icon
 * drawn for 24.
 */
export const SourceIconSmallhide = makeSourceIcon(createGlyph('SourceIconSmallhide', own.SMALLHIDE, 16));
export const SourceIconSmalllock = makeSourceIcon(createGlyph('SourceIconSmalllock', own.SMALLLOCK, 16));
export const SourceIconSmallplus = makeSourceIcon(createGlyph('SourceIconSmallplus', own.SMALLPLUS, 16));
export const SourceIconSmalluser = makeSourceIcon(createGlyph('SourceIconSmalluser', own.SMALLUSER, 16));
export const SourceIconStagemate = makeSourceIcon(createGlyph('SourceIconStagemate', shared.STAGEMATE));
/**
 * The filled and hollow stars are different component types. A caller that switches between them
 * makes React replace the svg element rather than update it.
 */
export const SourceIconStar = makeSourceIcon(createGlyph('SourceIconStar', shared.STAR));
export const SourceIconStarHollow = makeSourceIcon(createGlyph('SourceIconStarHollow', shared.STAR_HOLLOW));
export const SourceIconStreaming = makeSourceIcon(createGlyph('SourceIconStreaming', shared.STREAMING));
export const SourceIconSuspiciousUser = makeSourceIcon(
  createGlyph('SourceIconSuspiciousUser', own.SUSPICIOUS_USER),
);
export const SourceIconSuspiciousUserBanEvader = makeSourceIcon(
  createGlyph('SourceIconSuspiciousUserBanEvader', own.SUSPICIOUS_USER_BAN_EVADER),
);
export const SourceIconSuspiciousUserSharedBan = makeSourceIcon(
  createGlyph('SourceIconSuspiciousUserSharedBan', own.SUSPICIOUS_USER_SHARED_BAN),
);
export const SourceIconSword = makeSourceIcon(createGlyph('SourceIconSword', shared.SWORD));
/**
 * Drawn from `HOUR_GLASS`, and not to be confused with `SourceIconTimer` below, which has paths of
 * its own.
 */
export const SourceIconTimeout = makeSourceIcon(createGlyph('SourceIconTimeout', shared.HOUR_GLASS));
/**
 * `glyphs/timer.ts` wraps the same `TIMER` constant, so a redraw there reaches both components,
 * while options passed here affect this one alone.
 */
export const SourceIconTimer = makeSourceIcon(createGlyph('SourceIconTimer', shared.TIMER));
export const SourceIconTrash = makeSourceIcon(createGlyph('SourceIconTrash', shared.TRASH));
export const SourceIconTrophy = makeSourceIcon(createGlyph('SourceIconTrophy', shared.TROPHY));
export const SourceIconUnlock = makeSourceIcon(createGlyph('SourceIconUnlock', shared.UNLOCK));
export const SourceIconVIP = makeSourceIcon(createGlyph('SourceIconVIP', own.VIP));
export const SourceIconVisibilityShown = makeSourceIcon(
  createGlyph('SourceIconVisibilityShown', shared.VISIBILITY_SHOWN),
);
export const SourceIconVolumeMax = makeSourceIcon(createGlyph('SourceIconVolumeMax', shared.VOLUME_MAX));
/**
 * Of the three volume icons, this one alone takes its paths from `own`.
 */
export const SourceIconVolumeMid = makeSourceIcon(createGlyph('SourceIconVolumeMid', own.VOLUME_MID));
export const SourceIconVolumeMuted = makeSourceIcon(createGlyph('SourceIconVolumeMuted', shared.VOLUME_OFF));
export const SourceIconWarning = makeSourceIcon(createGlyph('SourceIconWarning', shared.WARNING));
export const SourceIconWebcam = makeSourceIcon(createGlyph('SourceIconWebcam', shared.WEBCAM));
export const SourceIconWhatsHot = makeSourceIcon(createGlyph('SourceIconWhatsHot', shared.WHATS_HOT));
export const SourceIconWispel = makeSourceIcon(createGlyph('SourceIconWispel', shared.WISPEL));
export const SourceIconWrench = makeSourceIcon(createGlyph('SourceIconWrench', own.WRENCH));
export const SourceIconZelvane = makeSourceIcon(createGlyph('SourceIconZelvane', shared.ZELVANE));
/**
 * An icon added to this module must also raise the count of 89 in the icon test, which further
 * expects one to three paths and markup that no other icon has.
 */
export const SourceIconZibs = makeSourceIcon(createGlyph('SourceIconZibs', shared.ZIBS));
