import { useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import {
  ChatPrivateCallout,
  PrivateCalloutClickType,
  rewardEmotes,
  trovikRewardSummary,
} from '#app/callouts';
import { CoreImage, CoreText, defineMessages, IconCelebration } from '#app/components';
import { useCalloutChatBridge } from '../bridge';
import { type CalloutBodyProps, sharedMessages } from './kind';

const TIMEOUT_SECONDS = 15;

const messages = defineMessages({
  burst: { id: 'TrovikRewards.burst', defaultMessage: 'This fell out of the Trovik!' },
  expired: { id: 'TrovikRewards.expired', defaultMessage: 'Thanks for taking a swing!' },
});

const styles = StyleSheet.create({ image: { width: 32, height: 32 } });

/** What the viewer got from a Trovik. "Share" puts the emote into the composer. */
export function TrovikRewardsCallout({ event, act, onClose, onTimeout }: CalloutBodyProps<'trovik-rewards'>) {
  const intl = useIntl();
  const bridge = useCalloutChatBridge();
  const summary = trovikRewardSummary(event.rewards, intl);
  const imageURL = event.rewards.find((reward) => reward.imageURL)?.imageURL;
  const [emote] = rewardEmotes(event.rewards);
  const share = emote && (() => bridge.withComposer((chat) => chat.insertText(`${emote.token} `)));
  return (
    <ChatPrivateCallout
      title={intl.formatMessage(messages[event.outro])}
      icon={
        imageURL ? (
          <CoreImage src={imageURL} alt="" resizeMode="contain" style={styles.image} />
        ) : (
          <IconCelebration size={24} fillColor="textBase" />
        )
      }
      primaryAction={
        share && {
          label: intl.formatMessage(sharedMessages.share),
          onPress: () => act(share, PrivateCalloutClickType.Share),
        }
      }
      progressBar={{ durationSeconds: TIMEOUT_SECONDS, onTimeout }}
      onClose={onClose}
      overlay
      testID="trovik-rewards-callout"
    >
      {summary && <CoreText color="alt">{summary}</CoreText>}
    </ChatPrivateCallout>
  );
}
