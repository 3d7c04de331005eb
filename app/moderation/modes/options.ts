import type { MessageDescriptor } from 'react-intl';
import { defineMessages } from '#app/components/format';
import type { Formatter } from '../operations';

export const FOLLOWERS_ONLY_OFF = -1;
export const SLOW_MODE_OFF = 0;

const messages = defineMessages({
  off: { id: 'ChannelModes.off', defaultMessage: 'Off' },
  emoteOnlyOn: { id: 'ChannelModes.emoteOnlyOn', defaultMessage: 'Emote-only chat enabled' },
  emoteOnlyOff: { id: 'ChannelModes.emoteOnlyOff', defaultMessage: 'Emote-only chat disabled' },
  subsOnlyOn: { id: 'ChannelModes.subsOnlyOn', defaultMessage: 'Subscribers-only chat enabled' },
  subsOnlyOff: { id: 'ChannelModes.subsOnlyOff', defaultMessage: 'Subscribers-only chat disabled' },
  followersOnlyOn: {
    id: 'ChannelModes.followersOnlyOn',
    defaultMessage: 'Followers-only chat set to {duration}',
  },
  followersOnlyOff: { id: 'ChannelModes.followersOnlyOff', defaultMessage: 'Followers-only chat disabled' },
  slowModeOn: { id: 'ChannelModes.slowModeOn', defaultMessage: 'Slow mode set to {duration}' },
  slowModeOff: { id: 'ChannelModes.slowModeOff', defaultMessage: 'Slow mode disabled' },
});

export interface ModeOption {
  value: number;
  label: MessageDescriptor;
}

/** The follow lengths that followers-only mode can require, in minutes. */
export const FOLLOWERS_ONLY_OPTIONS: readonly ModeOption[] = [
  { value: FOLLOWERS_ONLY_OFF, label: messages.off },
  { value: 0, label: { id: 'ChannelModes.anyFollower', defaultMessage: '0 minutes (Any followers)' } },
  { value: 10, label: { id: 'ChannelModes.tenMinutes', defaultMessage: '10 minutes (Most used)' } },
  { value: 30, label: { id: 'ChannelModes.thirtyMinutes', defaultMessage: '30 minutes' } },
  { value: 60, label: { id: 'ChannelModes.hour', defaultMessage: '1 hour' } },
  { value: 1440, label: { id: 'ChannelModes.day', defaultMessage: '1 day' } },
  { value: 10080, label: { id: 'ChannelModes.week', defaultMessage: '1 week' } },
  { value: 43200, label: { id: 'ChannelModes.month', defaultMessage: '1 month' } },
  { value: 129600, label: { id: 'ChannelModes.threeMonths', defaultMessage: '3 months' } },
];

/** The waits between two messages that slow mode offers, in seconds. */
export const SLOW_MODE_OPTIONS: readonly ModeOption[] = [
  { value: SLOW_MODE_OFF, label: messages.off },
  { value: 3, label: { id: 'ChannelModes.threeSeconds', defaultMessage: '3 seconds' } },
  { value: 5, label: { id: 'ChannelModes.fiveSeconds', defaultMessage: '5 seconds' } },
  { value: 10, label: { id: 'ChannelModes.tenSeconds', defaultMessage: '10 seconds' } },
  { value: 20, label: { id: 'ChannelModes.twentySeconds', defaultMessage: '20 seconds' } },
  { value: 30, label: { id: 'ChannelModes.thirtySeconds', defaultMessage: '30 seconds (default)' } },
  { value: 60, label: { id: 'ChannelModes.sixtySeconds', defaultMessage: '60 seconds' } },
  { value: 120, label: { id: 'ChannelModes.twoMinutes', defaultMessage: '120 seconds' } },
];

export const emoteOnlySuccessMessage = (intl: Formatter, enabled: boolean): string =>
  intl.formatMessage(enabled ? messages.emoteOnlyOn : messages.emoteOnlyOff);

export const subsOnlySuccessMessage = (intl: Formatter, enabled: boolean): string =>
  intl.formatMessage(enabled ? messages.subsOnlyOn : messages.subsOnlyOff);

/** Makes the notice for a chosen option; a value outside the list has none. */
const optionNotice =
  (options: readonly ModeOption[], on: MessageDescriptor, off: MessageDescriptor) =>
  (intl: Formatter, chosen: number): string | undefined => {
    const label = options.find(({ value }) => value === chosen)?.label;
    return (
      label && intl.formatMessage(label === messages.off ? off : on, { duration: intl.formatMessage(label) })
    );
  };

export const followersOnlySuccessMessage = optionNotice(
  FOLLOWERS_ONLY_OPTIONS,
  messages.followersOnlyOn,
  messages.followersOnlyOff,
);
export const slowModeSuccessMessage = optionNotice(
  SLOW_MODE_OPTIONS,
  messages.slowModeOn,
  messages.slowModeOff,
);
