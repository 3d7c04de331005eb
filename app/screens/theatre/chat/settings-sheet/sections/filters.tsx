import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { defineMessages, IconFilter, SettingsSectionCard } from '#app/components';
import { useChatSettingsSheet } from '../context';
import { FilterCategoryRow, LinkRow, PageDescription, SettingsSection, ToggleRow } from '../rows';

const messages = defineMessages({
  heading: { id: 'ChatFilters.heading', defaultMessage: 'Offensive language' },
  title: { id: 'ChatFilters.title', defaultMessage: 'Chat filters' },
  on: { id: 'ChatFilters.on', defaultMessage: 'On' },
  off: { id: 'ChatFilters.off', defaultMessage: 'Off' },
  description: {
    id: 'ChatFilters.description',
    defaultMessage: 'Filtered words are masked for you only, in every channel.',
  },
  enabled: { id: 'ChatFilters.enabled', defaultMessage: 'Filter language' },
  aggressive: { id: 'ChatFilters.aggressive', defaultMessage: 'Aggressive language' },
  aggressiveHint: { id: 'ChatFilters.aggressiveHint', defaultMessage: 'Threats, insults and taunts' },
  identity: { id: 'ChatFilters.identity', defaultMessage: 'Identity-based language' },
  identityHint: { id: 'ChatFilters.identityHint', defaultMessage: 'Attacks on people for who they are' },
  profanity: { id: 'ChatFilters.profanity', defaultMessage: 'Profanity' },
  profanityHint: { id: 'ChatFilters.profanityHint', defaultMessage: 'Swearing and crude words' },
  explicit: { id: 'ChatFilters.explicit', defaultMessage: 'Sexually explicit language' },
  explicitHint: { id: 'ChatFilters.explicitHint', defaultMessage: 'Sexual remarks and descriptions' },
});

const CATEGORIES = [
  { letter: 'A', message: messages.aggressive, hintMessage: messages.aggressiveHint },
  { letter: 'I', message: messages.identity, hintMessage: messages.identityHint },
  { letter: 'P', message: messages.profanity, hintMessage: messages.profanityHint },
  { letter: 'S', message: messages.explicit, hintMessage: messages.explicitHint },
] as const;

function FiltersPage() {
  const { formatMessage } = useIntl();
  const { settings, onChange } = useChatSettingsSheet();
  const { chatFiltersEnabled, chatFilterCategories } = settings;
  return (
    <View>
      <PageDescription text={formatMessage(messages.description)} testID="chat-filters" />
      <SettingsSectionCard>
        <ToggleRow
          label={formatMessage(messages.enabled)}
          checked={chatFiltersEnabled}
          onValueChange={(isOn) => onChange({ chatFiltersEnabled: isOn })}
          testID="chat-filters-enabled"
        />
        {CATEGORIES.map(({ letter, ...category }) => (
          <FilterCategoryRow
            key={letter}
            category={category}
            checked={chatFilterCategories[letter] ?? false}
            disabled={!chatFiltersEnabled}
            onValueChange={(isOn) =>
              onChange({ chatFilterCategories: { ...chatFilterCategories, [letter]: isOn } })
            }
            testID={`chat-filters-${letter}`}
          />
        ))}
      </SettingsSectionCard>
    </View>
  );
}

export function FiltersSection() {
  const { formatMessage } = useIntl();
  const { settings, openPage } = useChatSettingsSheet();
  return (
    <SettingsSection heading={formatMessage(messages.heading)}>
      <LinkRow
        icon={IconFilter}
        label={formatMessage(messages.title)}
        value={formatMessage(settings.chatFiltersEnabled ? messages.on : messages.off)}
        onPress={() => openPage({ title: messages.title, Body: FiltersPage })}
        testID="chat-settings-filters"
      />
    </SettingsSection>
  );
}
