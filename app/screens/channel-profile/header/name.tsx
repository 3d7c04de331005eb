import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreImage,
  CoreInteractive,
  CoreText,
  defineMessages,
  IconDJ,
  spacing,
  ThemeRegion,
  Tooltip,
  useTheme,
  VerifiedBadge,
} from '#app/components';
import { clock } from '#app/platform';
import { type ChannelProfileUser, profileColor, useChannelProfileInteractionTracking } from '../core';

const STAFF_BADGE_SETS = ['staff', 'admin', 'global_mod'];
const MARK_SIZE = 20;
const TOOLTIP_MS = 1500;

const messages = defineMessages({
  partner: { id: 'xbuBa6', defaultMessage: 'Verified Partner' },
  dj: { id: '6BK44K', defaultMessage: 'Official Vexora DJ' },
});

type Badge = NonNullable<ChannelProfileUser['selectedBadge']>;

/** The name as its owner sees it in chat: in their colour, after their staff badges and their chosen one. */
export function OwnProfileName({ profile }: { profile: ChannelProfileUser }) {
  const { selectedBadge, self, chatColor } = profile;
  const badges = (self?.displayBadges ?? []).flatMap((badge) =>
    badge && STAFF_BADGE_SETS.includes(badge.setID ?? '') ? badge : [],
  );
  if (selectedBadge && !badges.some(({ id }) => id === selectedBadge.id)) badges.push(selectedBadge);
  return <ProfileName profile={profile} color={profileColor(chatColor)} badges={badges} />;
}

interface ProfileNameProps {
  profile: ChannelProfileUser;
  color?: string;
  badges?: readonly Badge[];
}

export function ProfileName({ profile, color, badges = [] }: ProfileNameProps) {
  const { formatMessage } = useIntl();
  const theme = useTheme();
  const trackTap = useChannelProfileInteractionTracking();
  // A new object for each tap, so that tapping the same badge again restarts the timer.
  const [tooltip, setTooltip] = useState<{ badgeId: string } | null>(null);
  useEffect(() => {
    if (!tooltip) return;
    const timer = clock().setTimeout(() => setTooltip(null), TOOLTIP_MS);
    return () => clock().clearTimeout(timer);
  }, [tooltip]);

  const mark = { size: MARK_SIZE, fillColor: 'borderBrand', style: styles.mark } as const;
  return (
    <View style={styles.row}>
      {badges.map((badge) => (
        <ProfileBadge
          key={badge.id}
          badge={badge}
          visible={tooltip?.badgeId === badge.id}
          onPress={() => {
            trackTap('profile_badge');
            setTooltip({ badgeId: badge.id });
          }}
        />
      ))}
      <ThemeRegion
        theme={theme.name}
        tokenOverrides={color ? { textBase: color } : undefined}
        style={styles.name}
      >
        <CoreText
          type="title"
          family="heading"
          bold
          accessibilityRole="header"
          numberOfLines={1}
          maxFontSizeMultiplier={2}
          testID="channel-profile-name"
        >
          {profile.displayName}
        </CoreText>
      </ThemeRegion>
      {profile.roles?.isPartner && <VerifiedBadge {...mark} title={formatMessage(messages.partner)} />}
      {profile.roles?.isParticipatingDJ && <IconDJ {...mark} title={formatMessage(messages.dj)} />}
    </View>
  );
}

function ProfileBadge({ badge, visible, onPress }: { badge: Badge; visible: boolean; onPress(): void }) {
  const title = badge.title ?? '';
  return (
    <View style={styles.mark}>
      <Tooltip
        label={title}
        placement="top"
        visible={visible}
        testID={`channel-profile-badge-tooltip-${badge.id}`}
      >
        <CoreInteractive
          accessibilityRole="button"
          accessibilityLabel={title}
          hitSlop={6}
          onPress={onPress}
          testID={`channel-profile-badge-${badge.id}`}
        >
          <CoreImage src={badge.imageURL ?? ''} alt="" style={styles.badge} />
        </CoreInteractive>
      </Tooltip>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0075 },
  name: { flexShrink: 1, backgroundColor: 'transparent' },
  mark: { flexShrink: 0, position: 'relative', top: 2 },
  badge: { width: MARK_SIZE, height: MARK_SIZE },
});
