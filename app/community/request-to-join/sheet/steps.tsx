import type { ReactNode } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreLink,
  CoreText,
  defineMessages,
  IconCamera,
  type IconComponent,
  IconHeart,
  IconIntroduction,
  IconMic,
  IconPhone,
  IconStar,
  IconWarning,
  spacing,
} from '#app/components';
import { endpoints, links, noop } from '#app/platform';
import type { RtjQueue } from '../model';
import { followLengthText, subLengthText } from './required-length';

const PHONE_HELP_PATH = '/s/article/managing-your-phone-number';

const messages = defineMessages({
  verify: {
    id: 'CallInSteps.verify',
    defaultMessage: 'Make sure that your account is <link>phone verified</link>.',
  },
  followOrSub: {
    id: 'CallInSteps.followOrSub',
    defaultMessage:
      'Follow or subscribe to {channelName} to request. New followers can request after 30 min.',
  },
  subscribe: { id: 'CallInSteps.subscribe', defaultMessage: 'Subscribe to {channelName} to request.' },
  follow: {
    id: 'CallInSteps.follow',
    defaultMessage: 'Follow {channelName} to request. New followers can request after 30 min.',
  },
  request: {
    id: 'CallInSteps.request',
    defaultMessage: 'Click the request button to show that you want to join the stream.',
  },
  mic: { id: 'CallInSteps.mic', defaultMessage: 'If accepted, you will need to set up your microphone.' },
  micAndCamera: {
    id: 'CallInSteps.micAndCamera',
    defaultMessage: 'If accepted, you will need to set up your microphone and camera.',
  },
  leaveWarning: {
    id: 'CallInSteps.leaveWarning',
    defaultMessage: 'If you leave the stream, your request may be automatically removed.',
  },
  follow10Minutes: {
    id: 'CallInSteps.follow10Minutes',
    defaultMessage: 'Follow for longer than 10 minutes to request.',
  },
  follow30Minutes: {
    id: 'CallInSteps.follow30Minutes',
    defaultMessage: 'Follow for longer than 30 minutes to request.',
  },
  follow1Hour: { id: 'CallInSteps.follow1Hour', defaultMessage: 'Follow for longer than 1 hour to request.' },
  follow1Day: { id: 'CallInSteps.follow1Day', defaultMessage: 'Follow for longer than 1 day to request.' },
  follow1Week: { id: 'CallInSteps.follow1Week', defaultMessage: 'Follow for longer than 1 week to request.' },
  follow1Month: {
    id: 'CallInSteps.follow1Month',
    defaultMessage: 'Follow for longer than 1 month to request.',
  },
  follow3Months: {
    id: 'CallInSteps.follow3Months',
    defaultMessage: 'Follow for longer than 3 months to request.',
  },
  sub3Months: {
    id: 'CallInSteps.sub3Months',
    defaultMessage: 'Subscribe for longer than 3 months to request.',
  },
  sub6Months: {
    id: 'CallInSteps.sub6Months',
    defaultMessage: 'Subscribe for longer than 6 months to request.',
  },
  sub9Months: {
    id: 'CallInSteps.sub9Months',
    defaultMessage: 'Subscribe for longer than 9 months to request.',
  },
  sub1Year: { id: 'CallInSteps.sub1Year', defaultMessage: 'Subscribe for longer than 1 year to request.' },
  sub2Years: { id: 'CallInSteps.sub2Years', defaultMessage: 'Subscribe for longer than 2 years to request.' },
  sub3Years: { id: 'CallInSteps.sub3Years', defaultMessage: 'Subscribe for longer than 3 years to request.' },
});

export interface RtjJoinPolicy
  extends Pick<
    RtjQueue,
    | 'isFollowersEnabled'
    | 'isSubsEnabled'
    | 'isAudioOnlyEnabled'
    | 'minFollowingLength'
    | 'minSubscriptionLength'
  > {
  channelLogin: string;
}

type Step = [key: string, Icon: IconComponent, text: MessageDescriptor];

export function stepsOf(policy: RtjJoinPolicy): Step[] {
  const { isFollowersEnabled: followers, isSubsEnabled: subs } = policy;
  const subLength = subLengthText(messages, policy.minSubscriptionLength);
  const followLength = followers && !subs && followLengthText(messages, policy.minFollowingLength);
  const steps: Step[] = [['verify', IconPhone, messages.verify]];
  if (followers && subs) steps.push(['follow-or-sub', IconHeart, messages.followOrSub]);
  else if (subs && !subLength) steps.push(['subscribe', IconStar, messages.subscribe]);
  else if (followers && !followLength) steps.push(['follow', IconHeart, messages.follow]);
  if (subLength) steps.push(['sub-length', IconStar, subLength]);
  if (followLength) steps.push(['follow-length', IconHeart, followLength]);
  steps.push(
    ['request', IconIntroduction, messages.request],
    policy.isAudioOnlyEnabled
      ? ['mic-camera', IconMic, messages.mic]
      : ['mic-camera', IconCamera, messages.micAndCamera],
    ['leave-warning', IconWarning, messages.leaveWarning],
  );
  return steps;
}

const link = (chunks: ReactNode[]) => (
  <CoreLink
    key="link"
    onPress={() => links().openURL(`${endpoints().help}${PHONE_HELP_PATH}`).catch(noop)}
    testID="highlight-request-to-join-step-verify-link"
  >
    {chunks.join('')}
  </CoreLink>
);

/** What a viewer must do to request, under a queue's rules. */
export function RtjHowToJoinSteps({ policy }: { policy: RtjJoinPolicy }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.list}>
      {stepsOf(policy).map(([key, Icon, text]) => (
        <View key={key} style={styles.row} testID={`highlight-request-to-join-step-${key}`}>
          <View style={styles.icon}>
            <Icon size={20} fillColor="textAlt" />
          </View>
          <View style={styles.text}>
            <CoreText color="alt">{formatMessage(text, { channelName: policy.channelLogin, link })}</CoreText>
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: spacing.s0150 },
  row: { flexDirection: 'row', gap: spacing.s0150 },
  icon: { width: 20 },
  text: { flex: 1 },
});
