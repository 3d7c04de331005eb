import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Avatar, CoreInteractive, CoreText, VerifiedBadge } from '#app/components';

const ORGANIZER_AVATAR_SIZE = 16;
const BADGE_SIZE = 14;

export const SectionHeading = ({ children }: { children: string }) => (
  <CoreText type="heading" family="body" bold accessibilityRole="header">
    {children}
  </CoreText>
);

interface NameLineProps {
  name: string;
  isPartner?: boolean | null;
  /** The avatar, which leads to the channel's profile. */
  children: ReactNode;
  onPressAvatar(): void;
}

export const NameLine = ({ name, isPartner, children, onPressAvatar }: NameLineProps) => (
  <View style={styles.line}>
    <CoreInteractive onPress={onPressAvatar} hitSlop={8} accessibilityLabel={name}>
      {children}
    </CoreInteractive>
    <View style={styles.shrinks}>
      <CoreText bold numberOfLines={1}>
        {name}
      </CoreText>
    </View>
    {isPartner && <VerifiedBadge size={BADGE_SIZE} fillColor="fillBrand" />}
  </View>
);

interface TitleRowProps {
  login: string;
  title?: string | null;
  /** The channel that organises the co-stream that this one takes part in. */
  organizer?: { login?: string | null; profileImageURL?: string | null } | null;
}

export const TitleRow = memo(function TitleRow({ login, title, organizer }: TitleRowProps) {
  const text = (
    <CoreText color="alt" numberOfLines={1} testID={`following-title-${login}`}>
      {title}
    </CoreText>
  );
  if (!organizer) return text;
  return (
    <View style={styles.line}>
      <View aria-hidden testID={`following-costream-organizer-${login}`}>
        <Avatar
          size={ORGANIZER_AVATAR_SIZE}
          userLogin={organizer.login}
          src={organizer.profileImageURL}
          alt=""
        />
      </View>
      <View style={styles.shrinks}>{text}</View>
    </View>
  );
});

// Ends before the title above, and takes in what is left of the row below.
const CATEGORY_HIT_SLOP = { top: 4, bottom: 12, left: 8, right: 8 };

/** A link to a row's category. It is as wide as its text, so that a tap beside the text still opens the row. */
export const CategoryLink = ({ name, onPress }: { name: string; onPress(): void }) => (
  <CoreInteractive onPress={onPress} hitSlop={CATEGORY_HIT_SLOP} style={styles.category}>
    <CoreText type="caption" muted numberOfLines={1}>
      {name}
    </CoreText>
  </CoreInteractive>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  shrinks: { flexShrink: 1 },
  category: { alignSelf: 'flex-start', flexShrink: 1, maxWidth: '100%' },
});
