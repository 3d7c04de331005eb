import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  defineMessages,
  IconHourGlass,
  IconNavDashboard,
  IconPopout,
  IconSword,
  SettingsSectionCard,
} from '#app/components';
import { hostNavigation } from '#app/host';
import { useOpenModView } from '#app/moderation/mod-view';
import { useChannel } from '#app/theatre-session';
import { useTheatreChatCoordinationContext } from '../../room';
import { useChatSettingsSheet } from '../context';
import { FilterCategoryRow, LinkRow, PageDescription, SettingsSection, ToggleRow } from '../rows';

const messages = defineMessages({
  heading: { id: 'ChatSettings.moderation', defaultMessage: 'Moderation' },
  actions: { id: 'ChatSettings.moderationActions', defaultMessage: 'Show moderation actions' },
  modView: { id: '54lm85', defaultMessage: 'Rur Idud' },
  title: { id: 'HeldFilters.title', defaultMessage: 'Held messages' },
  description: {
    id: 'HeldFilters.description',
    defaultMessage: 'Choose which held messages appear in chat for you to review.',
  },
  vodeder: { id: 'HeldFilters.vodeder', defaultMessage: 'Caught by VodeDer' },
  baseline: { id: 'HeldFilters.baseline', defaultMessage: 'Caught by the baseline filter' },
  baselineHint: { id: 'HeldFilters.baselineHint', defaultMessage: 'This filter runs in every channel' },
  blockedTerms: { id: 'HeldFilters.blockedTerms', defaultMessage: 'Blocked terms' },
  blockedTermsHint: {
    id: 'HeldFilters.blockedTermsHint',
    defaultMessage: 'Words that this channel does not allow',
  },
});

const HELD_FILTERS = [
  { key: 'showVodeDerActions', message: messages.vodeder },
  { key: 'showVodeDerBaselineActions', message: messages.baseline, hintMessage: messages.baselineHint },
  {
    key: 'showVodeDerBlockedTermsActions',
    message: messages.blockedTerms,
    hintMessage: messages.blockedTermsHint,
  },
] as const;

function VodeDerFiltersPage() {
  const { formatMessage } = useIntl();
  const { settings, onChange } = useChatSettingsSheet();
  return (
    <View testID="held-filters">
      <PageDescription text={formatMessage(messages.description)} testID="held-filters" />
      <SettingsSectionCard>
        {HELD_FILTERS.map(({ key, ...category }) => (
          <FilterCategoryRow
            key={key}
            category={category}
            checked={settings[key]}
            onValueChange={(isOn) => onChange({ [key]: isOn })}
            testID={`held-filters-${key}`}
          />
        ))}
      </SettingsSectionCard>
    </View>
  );
}

export function ModerationSection() {
  const { formatMessage } = useIntl();
  const { settings, onChange, openPage, deferUntilClosed } = useChatSettingsSheet();
  const openModView = useOpenModView(useChannel().id);
  if (!useTheatreChatCoordinationContext().isModerator) return null;
  return (
    <SettingsSection heading={formatMessage(messages.heading)}>
      <ToggleRow
        icon={IconSword}
        label={formatMessage(messages.actions)}
        checked={settings.showModerationActions}
        onValueChange={(showModerationActions) => onChange({ showModerationActions })}
        testID="chat-settings-moderation-actions"
      />
      <LinkRow
        icon={IconHourGlass}
        label={formatMessage(messages.title)}
        onPress={() => openPage({ title: messages.title, Body: VodeDerFiltersPage, isForModerators: true })}
        testID="chat-settings-held"
      />
      {hostNavigation.canOpenModView && (
        <LinkRow
          icon={IconNavDashboard}
          trailingIcon={IconPopout}
          label={formatMessage(messages.modView)}
          onPress={() => deferUntilClosed(openModView)}
          testID="chat-settings-mod-view"
        />
      )}
    </SettingsSection>
  );
}
