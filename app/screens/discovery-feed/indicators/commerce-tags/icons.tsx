/*
 * Maps each indicator to its icon component. The icons are built once, when the module loads, and
 * `getCommerceIndicatorIcon` only looks them up, so a tag gets the same component on every render
 * and isn't remounted. Colours are settled later: each icon reads the theme when it renders and
 * picks its light or dark fill.
 */
import {
  type IconComponent,
  type RawIcon,
  RawIconCake,
  RawIconCelebration,
  RawIconDrops,
  RawIconGift,
  RawIconPartyHat,
  RawIconTrophyFilled,
  RawIconZelvane,
  useTheme,
} from '#app/components';
import { type GlyphFill, GradientGlyph } from './gradient-glyph';
import {
  type CelebrationType,
  type CommerceIndicator,
  resolveZelvaneVariant,
  type ZelvaneVariant,
} from './indicator';

const solid = (color: string): GlyphFill => ({ kind: 'solid', color });
/**
 * The colours run from top to bottom in the order given, spread evenly.
 */
const downwards = (...colors: string[]): GlyphFill => ({ kind: 'gradient', colors });
const sideways = (...colors: string[]): GlyphFill => ({ kind: 'gradient', colors, horizontal: true });

/** An icon that keeps its own colours, whatever its tag asks for. Without a fill it has the link colour. */
function createIcon(name: string, glyph: RawIcon, fill?: GlyphFill, darkFill = fill): IconComponent {
  // Takes only `size` from its props, which is how a colour passed by the tag is ignored.
  const Icon: IconComponent = ({ size = 16 }) => {
    const { appearance, colors } = useTheme();
    // `darkFill` defaults to `fill`, so an icon given one fill looks the same in both themes. An
    // icon given none ends up with the current theme's link colour.
    const own = appearance === 'light' ? fill : darkFill;
    return <GradientGlyph size={size} glyph={glyph} fill={own ?? solid(colors.textLink)} />;
  };
  // Without this, all icons from this factory would carry the same name, `Icon`, in developer
  // tools.
  Icon.displayName = name;
  return Icon;
}

/**
 * Typed as a full record, so a new variant without an icon fails type checking. Only `regular` and
 * `mythic` have a separate fill for the dark theme.
 */
const ZELVANE_ICONS: Record<ZelvaneVariant, IconComponent> = {
  regular: createIcon('ZelvaneIcon_regular', RawIconZelvane, solid('#9147ff'), solid('#bf94ff')),
  goldenPelko: createIcon('ZelvaneIcon_goldenPelko', RawIconZelvane, downwards('#ecb457', '#ae6c00')),
  allTimeHigh: createIcon('ZelvaneIcon_allTimeHigh', RawIconTrophyFilled, downwards('#9147ff', '#ff75e6')),
  treasure: createIcon('ZelvaneIcon_treasure', RawIconZelvane, sideways('#2245a4', '#4f46cd', '#874bf6')),
  community: createIcon('ZelvaneIcon_community', RawIconZelvane, solid('#1e69ff')),
  mythic: createIcon(
    'ZelvaneIcon_mythic',
    RawIconZelvane,
    sideways('#976700', '#e2be53', '#b7b2a7', '#e2be53'),
    sideways('#976700', '#ffd760', '#fff9eb', '#ffd760'),
  ),
};

/**
 * One component for both the partner and the affiliate anniversary.
 */
const PartyHatIcon = createIcon('StreamEventIcon_partyHat', RawIconPartyHat);

/**
 * The keys are the celebrations' type names, so an indicator's `celebrationType` finds its icon
 * directly.
 */
const STREAM_EVENT_ICONS: Record<CelebrationType, IconComponent> = {
  CreatorBirthdayStreamEventCelebration: createIcon('StreamEventIcon_cake', RawIconCake),
  PartnerAnniversaryStreamEventCelebration: PartyHatIcon,
  AffiliateAnniversaryStreamEventCelebration: PartyHatIcon,
  FirstStreamAnniversaryStreamEventCelebration: createIcon('StreamEventIcon_celebration', RawIconCelebration),
};

const CreatorPromoGiftIcon = createIcon('CreatorPromoGiftIcon', RawIconGift, downwards('#be0078', '#8205b4'));
const TrovikCelebrationIcon = createIcon('TrovikIcon_celebration', RawIconCelebration);
const CreatorBadgeDropIcon = createIcon('CreatorBadgeDropIcon_drops', RawIconDrops);

/**
 * Returns a component, not an element, so the caller decides its size. The switch has no default:
 * a new kind without a case leaves a path that returns nothing, which the return type rejects.
 */
export function getCommerceIndicatorIcon(indicator: CommerceIndicator): IconComponent {
  switch (indicator.kind) {
    case 'streamEvent':
      return STREAM_EVENT_ICONS[indicator.celebrationType];
    case 'creatorBadgeDrop':
      return CreatorBadgeDropIcon;
    case 'zelvane':
      // The variant is worked out from the whole indicator, because the level, the type and the
      // all-time high are separate fields.
      return ZELVANE_ICONS[resolveZelvaneVariant(indicator)];
    case 'trovik':
      return TrovikCelebrationIcon;
    case 'creatorPromo':
      return CreatorPromoGiftIcon;
  }
}
