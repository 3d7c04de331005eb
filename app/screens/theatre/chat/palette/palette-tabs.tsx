import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { defineMessages, SegmentedButton, SegmentedButtonOption } from '#app/components';

const messages = defineMessages({
  label: { id: 'EmotePalette.tabs', defaultMessage: 'Emotes or GIFs' },
  emotes: { id: 'EmotePalette.emotes', defaultMessage: 'Emotes' },
  gifs: { id: 'EmotePalette.gifs', defaultMessage: 'GIFs' },
});

const TABS = ['emotes', 'gifs'] as const;
type PaletteTab = (typeof TABS)[number];

export function PaletteTabs({ tab, onSelect }: { tab: PaletteTab; onSelect(tab: PaletteTab): void }) {
  const { formatMessage } = useIntl();
  return (
    <View testID="emote-palette-tabs">
      <SegmentedButton
        fullWidth
        accessibilityLabel={formatMessage(messages.label)}
        testID="emote-palette-segmented-button"
      >
        {TABS.map((option) => (
          <SegmentedButtonOption
            key={option}
            label={formatMessage(messages[option])}
            checked={option === tab}
            onChange={() => onSelect(option)}
            testID={`emote-palette-tab-${option}`}
          />
        ))}
      </SegmentedButton>
    </View>
  );
}
