import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { Animated, StyleSheet } from 'react-native';
import { defineMessages, lazyComponent, spacing, useOpenedOnce } from '#app/components';
import { useTabsPanelScroll } from '#app/components/pager';
import { useAnalytics } from '#app/platform';
import type { ChannelProfilePanelProps } from '../core';
import { PanelMessage } from '../panel-state';
import { AboutPanel, isDefaultPanel } from './panel';
import { useChannelProfileExtensions } from './use-extensions';

const ProfileExtensions = lazyComponent(async () => (await import('./extensions')).ProfileExtensions);

const messages = defineMessages({
  // Asks the owner of an empty page to write about themselves.
  own: { id: 'PjEau+', defaultMessage: 'Tell us more!' },
  // The same page, as other viewers see it: the owner has told nothing yet.
  other: { id: 'kUkkGS', defaultMessage: 'Tell me more!' },
});

/** The About tab: the panels that the channel wrote, then its extensions. */
export function ChannelProfileAbout({ profile, ownership, isFocused, testID }: ChannelProfilePanelProps) {
  const { formatMessage } = useIntl();
  const analytics = useAnalytics();
  const scroll = useTabsPanelScroll();
  // A swipe that only passes over the tab loads no third-party page.
  const extensions = useChannelProfileExtensions(profile.id, useOpenedOnce(isFocused));
  const panels = (profile.panels ?? []).filter(isDefaultPanel);

  useEffect(() => {
    analytics.trackAvailability({
      name: 'ProfileAbout',
      feature: 'profile',
      category: 'discover',
      is_available: true,
    });
  }, [analytics]);

  const paddingTop = (scroll.progressViewOffset ?? 0) + spacing.s0200;
  return (
    <Animated.ScrollView
      {...scroll}
      contentContainerStyle={[styles.grow, scroll.contentContainerStyle, styles.content, { paddingTop }]}
      testID={testID}
    >
      {panels.length === 0 && (
        <PanelMessage title={formatMessage(messages[ownership])} testID={`${testID}-empty`} />
      )}
      {panels.map((panel) => (
        <AboutPanel key={panel.id} panel={panel} />
      ))}
      {extensions.length > 0 && <ProfileExtensions extensions={extensions} />}
    </Animated.ScrollView>
  );
}

const styles = StyleSheet.create({
  grow: { flexGrow: 1 },
  content: { gap: spacing.s0200, paddingHorizontal: spacing.s0200, paddingBottom: spacing.s0200 },
});
