import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { SupportMode } from '#app/commerce/subscriptions';
import {
  BottomSheet,
  defineMessages,
  SegmentedButton,
  SegmentedButtonOption,
  spacing,
} from '#app/components';
import { supportModeLabel } from '../openers';

const MODES = ['subscribe', 'gift'] as const;

const messages = defineMessages({
  modes: { id: 'SupportPanel.modes', defaultMessage: 'Support {channelName}' },
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0100, paddingBottom: spacing.s0100 },
  modes: { flex: 1 },
});

interface SupportPanelHeaderProps {
  channelName: string;
  mode: SupportMode;
  onModeChange(mode: SupportMode): void;
  onClose?(): void;
}

export function SupportPanelHeader({ channelName, mode, onModeChange, onClose }: SupportPanelHeaderProps) {
  const intl = useIntl();
  return (
    <View style={styles.header}>
      <View style={styles.modes}>
        <SegmentedButton fullWidth accessibilityLabel={intl.formatMessage(messages.modes, { channelName })}>
          {MODES.map((one) => (
            <SegmentedButtonOption
              key={one}
              label={supportModeLabel(intl, one)}
              checked={one === mode}
              onChange={() => onModeChange(one)}
              testID={`support-panel-mode-${one}`}
            />
          ))}
        </SegmentedButton>
      </View>
      {onClose && <BottomSheet.HeaderCloseAction onPress={onClose} testID="support-panel-close" />}
    </View>
  );
}
