import { createContext, useContext } from 'react';
import { PixelRatio, StyleSheet } from 'react-native';
import type { ChatBadges } from '#app/chat';
import { IconVisibilityHidden, Placeholder, useTheme } from '#app/components';
import { type BadgeRegistry, badgeImageForDensity, badgeKey } from '../model/badges';
import { InlineBox, InlineImage } from './elements';

export const BADGE_SIZE = 18;
export const BADGE_GAP = 3;

const Loading = createContext(false);
/** Provides whether the badge images are still loading. */
export const ChatBadgesLoadingProvider = Loading.Provider;
export const useChatBadgesLoading = () => useContext(Loading);

const styles = StyleSheet.create({
  slot: { width: BADGE_SIZE + BADGE_GAP, paddingEnd: BADGE_GAP },
  unpublished: { width: 21, paddingEnd: 5 },
});

export function BadgePlaceholder() {
  return (
    <InlineBox height={BADGE_SIZE} style={styles.slot} isDecorative testID="chat-badge-placeholder">
      <Placeholder animated={false} width={BADGE_SIZE} height={BADGE_SIZE} borderRadius="small" />
    </InlineBox>
  );
}

export interface BadgePartProps {
  badges: ChatBadges;
  registry: BadgeRegistry;
}

/** Somebody's badges in front of the name, in the server's order. */
export function BadgePart({ badges, registry }: BadgePartProps) {
  const isLoading = useChatBadgesLoading();
  return [...badges].map(([setID, version]) => {
    const key = badgeKey(setID, version);
    const badge = registry.get(key);
    if (!badge) return isLoading ? <BadgePlaceholder key={key} /> : null;
    return (
      <InlineImage
        key={key}
        src={badgeImageForDensity(badge, PixelRatio.get())}
        alt={badge.title ?? ''}
        size={BADGE_SIZE}
        gap={BADGE_GAP}
      />
    );
  });
}

/** Marks a message that the other viewers don't see. */
export function UnpublishedIndicator({ label }: { label: string }) {
  const { colors } = useTheme();
  return (
    <InlineBox
      height={16}
      style={styles.unpublished}
      accessibilityLabel={label}
      testID="chat-message-unpublished"
    >
      <IconVisibilityHidden size={16} fillColor={colors.textAlt2} />
    </InlineBox>
  );
}
