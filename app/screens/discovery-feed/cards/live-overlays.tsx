import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { type ImageProps, StyleSheet, View } from 'react-native';
import {
  Avatar,
  CoreInteractive,
  type CoreInteractiveProps,
  CoreText,
  commonColors,
  defineMessages,
  formatCompactNumber,
  IconDJ,
  IconPlay,
  LoadingSpinner,
  RawIconWebcam,
  radii,
  ThemeRegion,
  useTheme,
  VerifiedBadge,
} from '#app/components';
import { clock, intlLoginSuffix } from '#app/platform';

const messages = defineMessages({
  dj: { id: 'Ls2e3C', defaultMessage: 'DJ' },
  play: { id: 'lfAAuR', defaultMessage: 'Play' },
  avatar: { id: '4h2ZfI', defaultMessage: "{displayName}''s avatar" },
  live: { id: 'be5OP2', defaultMessage: 'LIVE' },
});

export interface BroadcasterNameProps {
  displayName: string;
  /** The channel's login, which follows a display name that isn't ASCII. */
  login: string;
  isPartner?: boolean;
  isParticipatingDJ?: boolean;
  badgeSize?: number;
  nameVariant?: 'body' | (string & {});
  partnerBadgeTitle?: string;
  /** Whether the name shrinks in a narrow row, so that the badges keep their size. */
  shrinkName?: boolean;
  nameNumberOfLines?: number;
  nameTestID?: string;
}

/** The name with its badges, side by side: the caller lays them out. */
export function BroadcasterName({
  displayName,
  login,
  isPartner,
  isParticipatingDJ = false,
  badgeSize = 16,
  nameVariant = 'body',
  partnerBadgeTitle,
  shrinkName = false,
  nameNumberOfLines = 1,
  nameTestID,
}: BroadcasterNameProps) {
  const { formatMessage } = useIntl();
  const isBody = nameVariant === 'body';
  const family = isBody ? 'body' : 'heading';
  const suffix = intlLoginSuffix(login, displayName);
  const name = (
    <CoreText
      type="heading"
      family={family}
      bold={isBody}
      numberOfLines={nameNumberOfLines}
      testID={nameTestID}
    >
      {displayName}
      {suffix && (
        <CoreText color="alt" family={family} testID={nameTestID && `${nameTestID}-intl-login`}>
          {suffix}
        </CoreText>
      )}
    </CoreText>
  );
  return (
    <>
      {shrinkName ? <View style={styles.shrink}>{name}</View> : name}
      {isPartner && <VerifiedBadge size={badgeSize} fillColor="borderBrand" title={partnerBadgeTitle} />}
      {isParticipatingDJ && (
        <IconDJ size={badgeSize} fillColor="borderBrand" title={formatMessage(messages.dj)} />
      )}
    </>
  );
}

/** The placeholder for a stream without a thumbnail. */
export const StreamThumbnailPlaceholder = ({ testID }: { testID?: string }) => (
  <View pointerEvents="none" style={[StyleSheet.absoluteFill, styles.placeholder]} testID={testID}>
    <View style={styles.camera}>
      <RawIconWebcam
        width="100%"
        height="100%"
        fill={commonColors.white}
        testID={testID && `${testID}-camera`}
      />
    </View>
  </View>
);

const SPINNER_DELAY_MS = 1000;

/** A spinner over a video that loads slowly. */
export function StreamLoadingSpinner({
  loading,
  testID = 'feed-stream-loading-spinner',
}: {
  loading: boolean;
  testID?: string;
}) {
  const [{ wasLoading, isLong }, setState] = useState({ wasLoading: loading, isLong: false });
  if (wasLoading !== loading) setState({ wasLoading: loading, isLong: false });
  useEffect(() => {
    if (!loading) return;
    const timer = clock().setTimeout(() => setState({ wasLoading: true, isLong: true }), SPINNER_DELAY_MS);
    return () => clock().clearTimeout(timer);
  }, [loading]);
  if (!loading || !wasLoading || !isLong) return null;
  return (
    <View pointerEvents="none" aria-hidden style={[StyleSheet.absoluteFill, styles.centred]} testID={testID}>
      <LoadingSpinner delay={0} />
    </View>
  );
}

/** The play button of a video that doesn't autoplay. Touches outside the button reach the card. */
export function FeedPlayOverlay({
  onPlay,
  testID = 'feed-play-overlay',
}: {
  onPlay(): void;
  testID?: string;
}) {
  const { formatMessage } = useIntl();
  return (
    <View pointerEvents="box-none" style={[StyleSheet.absoluteFill, styles.centred]} testID={testID}>
      <CoreInteractive
        onPress={onPlay}
        accessibilityLabel={formatMessage(messages.play)}
        style={styles.play}
        testID={`${testID}-button`}
      >
        <IconPlay size={28} fillColor="#ffffff" />
      </CoreInteractive>
    </View>
  );
}

export const LiveBadge = () => {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  return (
    <View style={[styles.live, { backgroundColor: colors.backgroundLive }]}>
      <CoreText type="caption" bold color="overlay">
        {formatMessage(messages.live)}
      </CoreText>
    </View>
  );
};

export interface FeedLiveAvatarProps {
  displayName: string;
  login: string;
  profileImageURL?: string | null;
  viewersCount: number;
  isLive?: boolean;
  onPress?(): void;
  press?: {
    disabled?: boolean;
    role?: CoreInteractiveProps['accessibilityRole'];
    label?: string;
    testID?: string;
  };
  onAvatarLoad?(): void;
  onAvatarError?: ImageProps['onError'];
  testID?: string;
  viewersTestID?: string;
}

/** Who is live and how many watch, at the end edge of a video that fills the card. */
export function FeedLiveAvatar({
  displayName,
  login,
  profileImageURL,
  viewersCount,
  isLive = true,
  onPress,
  press,
  onAvatarLoad,
  onAvatarError,
  testID,
  viewersTestID,
}: FeedLiveAvatarProps) {
  const intl = useIntl();
  const avatar = (
    <Avatar
      size={42}
      alt={intl.formatMessage(messages.avatar, { displayName })}
      userLogin={login}
      src={profileImageURL ?? undefined}
      onLoad={onAvatarLoad}
      onError={onAvatarError}
    />
  );
  return (
    <ThemeRegion theme="overlay" style={styles.stack} testID={testID}>
      {onPress || press ? (
        <CoreInteractive
          onPress={onPress}
          disabled={press?.disabled}
          accessibilityRole={press?.role ?? 'link'}
          accessibilityLabel={press?.label ?? displayName}
          testID={press?.testID}
        >
          {avatar}
        </CoreInteractive>
      ) : (
        avatar
      )}
      {isLive && (
        <>
          <View style={styles.lifted}>
            <LiveBadge />
          </View>
          <CoreText type="caption" bold testID={viewersTestID}>
            {formatCompactNumber(intl, viewersCount)}
          </CoreText>
        </>
      )}
    </ThemeRegion>
  );
}

const styles = StyleSheet.create({
  shrink: { flexShrink: 1 },
  placeholder: {
    backgroundColor: commonColors.hintedGrey7,
    alignItems: 'center',
    justifyContent: 'center',
  },
  camera: { width: '19.18%', aspectRatio: 1 },
  centred: { alignItems: 'center', justifyContent: 'center' },
  play: {
    width: 64,
    height: 64,
    borderRadius: 32,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
    alignItems: 'center',
    justifyContent: 'center',
  },
  live: { borderRadius: radii.medium, paddingHorizontal: 5 },
  lifted: { marginTop: -10 },
  stack: {
    alignItems: 'center',
    alignSelf: 'flex-end',
    gap: 4,
    marginEnd: -16,
    paddingHorizontal: 16,
    paddingVertical: 8,
    backgroundColor: commonColors.opacWhite2,
    borderTopStartRadius: radii.extraExtraLarge,
    borderBottomStartRadius: radii.extraExtraLarge,
  },
});
