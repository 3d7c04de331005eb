/*
 * Draws the card of video qualities and the notice that explains disabled ones. Both parts are
 * driven by props: the caller owns the options, the active one and the pending flag, and acts on
 * each press. The section adds tracking of the pick. The notice is meant to be passed as
 * `children`, which puts it under the rows in the same card.
 */
import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  defineMessages,
  SelectableSettingsListItem,
  spacing,
  useViewStyles,
} from '#app/components';
import type { QualityOption, UnavailableQualityNotice } from '../../video';
import { Section } from './layout';
import { useSettingsTracking, VIDEO_AUDIO_OPTIONS } from './tracking';

const messages = defineMessages({
  header: { id: 'PlaybackSettings.quality', defaultMessage: 'VIDEO QUALITY' },
  pending: { id: '3jZRar', defaultMessage: 'Changing quality…' },
  logIn: { id: 'vWVOMV', defaultMessage: 'Log In' },
});

interface PlaybackQualitiesSectionProps {
  qualities: readonly QualityOption[];
  /**
   * Must be the same object as an entry of `qualities`, because the rows compare by identity. A
   * copy with an equal `value` would leave no row selected.
   */
  activeQuality: QualityOption;
  onSelectQuality(option: QualityOption): void;
  /**
   * While true, a short text replaces the rows, so no second quality can be picked during a
   * change. The `children` stay visible.
   */
  qualityPending: boolean;
  /** More rows, after the qualities. */
  children?: ReactNode;
}

export function PlaybackQualitiesSection(props: PlaybackQualitiesSectionProps) {
  const { formatMessage } = useIntl();
  const track = useSettingsTracking();
  return (
    <Section header={formatMessage(messages.header)} cardTestID="playback-settings-qualities">
      {props.qualityPending ? (
        <View style={styles.pending}>
          <CoreText muted textAlign="center" testID="playback-quality-pending">
            {formatMessage(messages.pending)}
          </CoreText>
        </View>
      ) : (
        props.qualities.map((option) => (
          <SelectableSettingsListItem
            key={option.value}
            title={option.label}
            selected={option === props.activeQuality}
            disabled={option.disabled}
            onPress={() => {
              // The pick goes to the caller first and is then tracked by the option's `value`, not
              // its visible label.
              props.onSelectQuality(option);
              track({ itemName: VIDEO_AUDIO_OPTIONS, cellName: option.value });
            }}
            testID={`playback-quality-${option.value}`}
          />
        ))
      )}
      {props.children}
    </Section>
  );
}

interface UnavailableQualityTextProps {
  unavailableReason: UnavailableQualityNotice;
  onUnavailableQualityLoginPress(): void;
  onUnavailableQualityLinkPress(linkTo: string): void;
}

/** Says why some qualities are disabled, and offers the login or a help page. */
export function UnavailableQualityText(props: UnavailableQualityTextProps) {
  // `id` decides what is offered. 'LOGGED_OUT' gives the login button, even if the notice also has
  // a link. Other ids give a link when both `linkText` and `linkTo` are set; with one of them
  // missing, only the title and message show.
  const { id, title, message, linkText, linkTo } = props.unavailableReason;
  const { formatMessage } = useIntl();
  return (
    <View style={useViewStyles().loginCtaStyle} testID="playback-quality-unavailable-cta">
      <CoreText bold>{title}</CoreText>
      <CoreText type="caption" color="alt-2">
        {message}
      </CoreText>
      {id === 'LOGGED_OUT' ? (
        <CoreInteractive
          onPress={props.onUnavailableQualityLoginPress}
          hitSlop={spacing.s0150}
          testID="playback-quality-unavailable-login"
        >
          <CoreText color="link">{formatMessage(messages.logIn)}</CoreText>
        </CoreInteractive>
      ) : linkText && linkTo ? (
        <CoreInteractive
          accessibilityRole="link"
          onPress={() => props.onUnavailableQualityLinkPress(linkTo)}
          hitSlop={spacing.s0150}
          testID="playback-quality-unavailable-link"
        >
          <CoreText color="link">{linkText}</CoreText>
        </CoreInteractive>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ pending: { paddingVertical: spacing.s0200 } });
