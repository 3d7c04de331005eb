import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  Button,
  CoreText,
  defineMessages,
  IconChannelPoints,
  IconGift,
  IconMediaVideo,
  spacing,
} from '#app/components';

const messages = defineMessages({
  earn: {
    id: 'RewardCenterFTUE.earn',
    defaultMessage: 'Earn {pointsName} by watching, following and joining raids.',
  },
  bonus: { id: 'RewardCenterFTUE.bonus', defaultMessage: 'Tap the chest when it appears to claim a bonus.' },
  spend: {
    id: 'RewardCenterFTUE.spend',
    defaultMessage: 'Spend them on rewards from {channelDisplayName}, on emotes and on predictions.',
  },
  getStarted: { id: 'RewardCenterFTUE.getStarted', defaultMessage: 'Get Started' },
});

const STEPS = [
  ['earn', IconMediaVideo],
  ['bonus', IconGift],
  ['spend', IconChannelPoints],
] as const;

const styles = StyleSheet.create({
  scroller: { marginBottom: spacing.s0200 },
  steps: { gap: spacing.s0200, paddingTop: spacing.s0200 },
  step: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0200 },
  text: { flex: 1 },
});

interface RewardCenterFTUEProps {
  channelDisplayName: string;
  pointsName: string;
  onGetStarted(): void;
}

/** Explains channel points in three steps. */
export function RewardCenterFTUE({ onGetStarted, ...names }: RewardCenterFTUEProps) {
  const { formatMessage } = useIntl();
  return (
    <>
      {/* On a short screen the steps scroll, so that the button stays in view. */}
      <ScrollView style={styles.scroller} contentContainerStyle={styles.steps} alwaysBounceVertical={false}>
        {STEPS.map(([step, Icon]) => (
          <View key={step} style={styles.step}>
            <Icon size={32} fillColor="fillBrand" />
            <View style={styles.text}>
              <CoreText>{formatMessage(messages[step], names)}</CoreText>
            </View>
          </View>
        ))}
      </ScrollView>
      <Button fullWidth size="large" onPress={() => onGetStarted()} testID="reward-center-ftue-get-started">
        {formatMessage(messages.getStarted)}
      </Button>
    </>
  );
}
