/*
 * Shows the background presets of the chat overlay as one card of selectable rows. The choice
 * lives in the `oneChatOverlayOpacity` storage entry, so the page holds no copy of it and marks
 * the row that equals the stored value. A press stores the preset and then leaves the page through
 * `onDone`.
 */
import { useIntl } from 'react-intl';
import { defineMessages, SelectableSettingsListItem } from '#app/components';
import { type ChatOverlayOpacity, oneChatOverlayOpacity } from '#app/settings';
import { useStorage } from '#app/storage';
import { Section } from './layout';

/**
 * The keys from `lighter` to `eightyFive` must equal the preset names, because each row finds its
 * title with `messages[preset]`. The preset 'seventy', for example, reads "Very Dark".
 */
const messages = defineMessages({
  title: { id: 'ChatOverlaySettings.title', defaultMessage: 'Customize Chat Overlay' },
  header: { id: 'ChatOverlaySettings.background', defaultMessage: 'BACKGROUND' },
  hint: {
    id: 'ChatOverlaySettings.hint',
    defaultMessage:
      'A darker background makes chat easier to read. To move the overlay, drag it across the video.',
  },
  lighter: { id: 'ChatOverlaySettings.lighter', defaultMessage: 'Lighter' },
  default: { id: 'ChatOverlaySettings.default', defaultMessage: 'Default' },
  darker: { id: 'ChatOverlaySettings.darker', defaultMessage: 'Darker' },
  seventy: { id: 'ChatOverlaySettings.veryDark', defaultMessage: 'Very Dark' },
  eightyFive: { id: 'ChatOverlaySettings.darkest', defaultMessage: 'Darkest' },
});

/**
 * Shared so that the main page's row and the opened page's header carry the same words.
 */
export const OVERLAY_PAGE_TITLE = messages.title;

/**
 * Sets the order of the rows. The type accepts a shorter list, so a preset left out here would
 * lose its row without a compile error.
 */
const LIGHT_TO_DARK: readonly ChatOverlayOpacity[] = [
  'lighter',
  'default',
  'darker',
  'seventy',
  'eightyFive',
];

/** The page on which the viewer chooses how dark the chat overlay's background is. */
export function ChatOverlayCustomizationsSection({ onDone }: { onDone(): void }) {
  const { formatMessage } = useIntl();
  const { value, setValue } = useStorage(oneChatOverlayOpacity);
  return (
    <Section
      header={formatMessage(messages.header)}
      footer={formatMessage(messages.hint)}
      testID="playback-overlay-customizations"
    >
      {LIGHT_TO_DARK.map((preset) => (
        <SelectableSettingsListItem
          key={preset}
          title={formatMessage(messages[preset])}
          selected={preset === value}
          onPress={() => {
            // Pressing the preset that is already selected goes through the same two steps, so it
            // also leads back.
            setValue(preset);
            onDone();
          }}
          testID={`playback-overlay-opacity-${preset}`}
        />
      ))}
    </Section>
  );
}
