/*
 * Draws one panel as a title, an image and a Markdown description, leaving out those that are
 * empty. The panel's link is checked once, and the resulting props make both the title and the
 * image pressable. These presses and the links inside the description record the same tap before
 * anything opens.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { CoreInteractive, spacing, Title, useTheme } from '#app/components';
import { type ChannelProfileUser, useChannelProfileInteractionTracking } from '../core';
import { PanelDescription } from './description';
import { isAllowedProfilePanelURL, openProfilePanelURL } from './link-rule';
import { PanelImage } from './panel-image';

type PanelEntry = NonNullable<ChannelProfileUser['panels']>[number];
/**
 * Narrows the union to the one variant whose fields are read below.
 */
type DefaultPanel = Extract<PanelEntry, { __typename: 'DefaultPanel' }>;

/**
 * The optional chain makes a null entry fail the check as well, so a filtered list holds only
 * panels that can be drawn.
 */
export const isDefaultPanel = (entry: PanelEntry): entry is DefaultPanel =>
  entry?.__typename === 'DefaultPanel';

/** One panel that the channel wrote. Its title and image lead to its link. */
export const AboutPanel = memo(function AboutPanel({ panel }: { panel: DefaultPanel }) {
  const { id, title, imageURL, linkURL, description } = panel;
  const { colors } = useTheme();
  const trackTap = useChannelProfileInteractionTracking();
  // A missing, empty or refused link becomes null, and linkProps with it. The title is then plain
  // text, and the image keeps its wrapper with presses disabled.
  const link = linkURL && isAllowedProfilePanelURL(linkURL) ? linkURL : null;
  const trackLink = () => trackTap('profile_panel_link');
  // The title labels the image's link too. An empty title gives undefined, so no blank label is
  // set.
  const linkProps = link && {
    accessibilityRole: 'link' as const,
    accessibilityLabel: title || undefined,
    onPress() {
      trackLink();
      openProfilePanelURL(link);
    },
  };
  return (
    <View style={styles.panel} testID={`channel-profile-panel-${id}`}>
      {!!title && !linkProps && <Title size="title">{title}</Title>}
      {!!title && !!linkProps && (
        <CoreInteractive
          {...linkProps}
          style={[styles.linkedTitle, { borderColor: colors.textLink }]}
          testID={`channel-profile-panel-title-link-${id}`}
        >
          <Title size="title" color="textLink">
            {title}
          </Title>
        </CoreInteractive>
      )}
      {!!imageURL && (
        <CoreInteractive
          {...(linkProps || { accessibilityRole: 'none', disabled: true })}
          testID={`channel-profile-panel-link-${id}`}
        >
          <PanelImage src={imageURL} alt={title ?? ''} />
        </CoreInteractive>
      )}
      {!!description && <PanelDescription description={description} onLinkPress={trackLink} />}
    </View>
  );
});

const styles = StyleSheet.create({
  panel: { gap: spacing.s0100 },
  linkedTitle: { alignSelf: 'flex-start', maxWidth: '100%', borderBottomWidth: 1 },
});
