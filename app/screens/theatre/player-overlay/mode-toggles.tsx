import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, SwitchRow } from '#app/components';
import {
  audioOnlyMode as appAudioOnlyMode,
  chatOnlyMode as appChatOnlyMode,
  type PlayerModeController,
} from '#app/host';
import { useControllerState } from '#app/platform';
import { messages } from './messages';

interface ModeToggleProps {
  mode: PlayerModeController;
  label: 'chatOnly' | 'audioOnly';
  turnOff: 'turnOffChatOnly' | 'turnOffAudioOnly';
  onValueChange(isOn: boolean): void;
  testID: string;
}

/** The switch of a player mode. It reflects the controller's state, not the last press. */
function ModeToggle({ mode, label, turnOff, onValueChange, testID }: ModeToggleProps) {
  const { formatMessage } = useIntl();
  const isOn = useControllerState(mode, mode.isEnabled);
  return (
    <View style={styles.shrinking} testID={testID}>
      <SwitchRow
        checked={isOn}
        onValueChange={onValueChange}
        accessibilityLabel={formatMessage(messages[turnOff])}
        testID={`${testID}-switch`}
      >
        <View style={styles.shrinking}>
          <CoreText color="overlay" numberOfLines={2} testID={`${testID}-label`}>
            {formatMessage(messages[label])}
          </CoreText>
        </View>
      </SwitchRow>
    </View>
  );
}

export const ChatOnlyToggle = ({
  chatOnlyMode = appChatOnlyMode,
  onValueChange,
  testID = 'chat-only-toggle',
}: {
  chatOnlyMode?: PlayerModeController;
  onValueChange(isOn: boolean): void;
  testID?: string;
}) => (
  <ModeToggle
    mode={chatOnlyMode}
    label="chatOnly"
    turnOff="turnOffChatOnly"
    onValueChange={onValueChange}
    testID={testID}
  />
);

export const AudioOnlyToggle = ({
  audioOnlyMode = appAudioOnlyMode,
  onValueChange,
  testID = 'audio-only-toggle',
}: {
  audioOnlyMode?: PlayerModeController;
  onValueChange(isOn: boolean): void;
  testID?: string;
}) => (
  <ModeToggle
    mode={audioOnlyMode}
    label="audioOnly"
    turnOff="turnOffAudioOnly"
    onValueChange={onValueChange}
    testID={testID}
  />
);

// A long label would push the switch under the buttons at the end of the row.
const styles = StyleSheet.create({ shrinking: { flexShrink: 1 } });
