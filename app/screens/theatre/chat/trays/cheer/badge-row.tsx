import type { ReactNode } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { PixelRatio, StyleSheet, View } from 'react-native';
import type { ZIBS_BADGE_QUERY } from '#app/commerce/cheermotes';
import {
  CoreImage,
  CoreText,
  createThemeStyles,
  defineMessages,
  formatWholeNumber,
  spacing,
  useTheme,
} from '#app/components';
import type { DocumentType } from '#app/graphql';

const messages = defineMessages({
  attained: { id: 'ZibsBadge.attained', defaultMessage: 'You have the top Zibs badge' },
  first: {
    id: 'ZibsBadge.first',
    defaultMessage:
      '{amount, plural, one {Cheer <c>#</c> Zib for your first Badge} other {Cheer <c>#</c> Zibs for your first Badge}}',
  },
  progress: {
    id: 'ZibsBadge.progress',
    defaultMessage: 'Progress to next Zibs badge: {current} of {target} Zibs',
  },
  currentImage: { id: 'ZibsBadge.currentImage', defaultMessage: 'Your current Zibs badge' },
  firstImage: { id: 'ZibsBadge.firstImage', defaultMessage: 'Your first Zibs badge' },
  nextImage: { id: 'ZibsBadge.nextImage', defaultMessage: 'Next Zibs badge' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 10 },
    progress: { flexGrow: 1, maxWidth: 260, gap: spacing.s0050 },
    image: { width: 18, height: 18 },
    track: {
      flexGrow: 1,
      minWidth: 60,
      height: 6,
      borderRadius: 3,
      overflow: 'hidden',
      backgroundColor: colors.borderBase,
    },
    fill: { height: '100%', backgroundColor: colors.textLink },
  }),
);

export const getZibsBadgeProgression = (data: DocumentType<typeof ZIBS_BADGE_QUERY> | undefined) =>
  data?.user?.self?.zibsBadge ?? null;

type Progression = NonNullable<ReturnType<typeof getZibsBadgeProgression>>;
type Badge = NonNullable<Progression['current']>;

export function badgeRowKind(badge: Progression | null, hide: boolean) {
  if (hide || !badge) return 'hidden';
  if (!badge.next) return badge.current ? 'attained' : 'zeroTarget';
  if ((badge.nextZibs ?? 0) <= 0) return 'zeroTarget';
  return badge.current ? 'progress' : 'firstBadge';
}

export function pickBadgeImageUrl(badge: Badge, pixelRatio: number) {
  if (pixelRatio <= 1) return badge.image1x;
  return pixelRatio <= 2 ? badge.image2x : badge.image4x;
}

interface BadgeImageProps {
  badge: Badge | null;
  label: MessageDescriptor;
  testID?: string;
}

function BadgeImage({ badge, label, testID = 'zibs-header-next-badge' }: BadgeImageProps) {
  const { formatMessage } = useIntl();
  const { image } = stylesOf(useTheme());
  const url = badge && pickBadgeImageUrl(badge, PixelRatio.get());
  return url ? <CoreImage src={url} alt={formatMessage(label)} style={image} testID={testID} /> : null;
}

const emphasis = (chunks: ReactNode) => (
  <CoreText key="amount" color="link" bold>
    {chunks}
  </CoreText>
);

function AttainedBadge({ current }: { current: Badge | null }) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CoreText type="caption" testID="zibs-header-badge-attained">
        {formatMessage(messages.attained)}
      </CoreText>
      <BadgeImage badge={current} label={messages.currentImage} />
    </>
  );
}

function FirstBadgePrompt({ amount, next }: { amount: number; next: Badge | null }) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CoreText type="caption" testID="zibs-header-badge-first">
        {formatMessage(messages.first, { amount, c: emphasis })}
      </CoreText>
      <BadgeImage badge={next} label={messages.firstImage} />
    </>
  );
}

function BadgeProgression({ badge }: { badge: Progression }) {
  const intl = useIntl();
  const styles = stylesOf(useTheme());
  const [now, max] = [badge.totalZibs ?? 0, badge.nextZibs ?? 0];
  const [current, target] = [formatWholeNumber(intl, now), formatWholeNumber(intl, max)];
  const percent = max > 0 ? Math.min(100, Math.max(0, (100 * now) / max)) : 0;
  return (
    <>
      <BadgeImage badge={badge.current} label={messages.currentImage} testID="zibs-header-current-badge" />
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={intl.formatMessage(messages.progress, { current, target })}
        aria-valuemin={0}
        aria-valuemax={max}
        aria-valuenow={now}
        style={styles.track}
        testID="zibs-header-progress"
      >
        <View style={[styles.fill, { width: `${percent}%` }]} />
      </View>
      <CoreText type="caption" color="alt-2" tabularNums>
        {emphasis(current)}/{target}
      </CoreText>
      <BadgeImage badge={badge.next} label={messages.nextImage} />
    </>
  );
}

/** The viewer's way to their next cheering badge in the channel. */
export function BadgeRow({
  kind,
  badge,
}: {
  kind: ReturnType<typeof badgeRowKind>;
  badge: Progression | null;
}) {
  const styles = stylesOf(useTheme());
  if (kind === 'hidden' || !badge) return null;
  return (
    <View style={[styles.row, kind === 'progress' && styles.progress]} testID="zibs-header-badge">
      {kind === 'attained' && <AttainedBadge current={badge.current} />}
      {kind === 'zeroTarget' && <FirstBadgePrompt amount={0} next={null} />}
      {kind === 'firstBadge' && <FirstBadgePrompt amount={badge.nextZibs ?? 0} next={badge.next} />}
      {kind === 'progress' && <BadgeProgression badge={badge} />}
    </View>
  );
}
