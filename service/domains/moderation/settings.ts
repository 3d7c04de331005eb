import { streamChatRoomModes } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import type { WorldUser } from '../../world';
import { chatSettingsOf } from '../chat';

/** The verification modes in the order of their numbers in a push. */
const VERIFICATION_MODES: readonly unknown[] = ['NONE', 'PARTIAL', 'ALL'];
const VODEDER_LEVELS: readonly unknown[] = [0, 1, 2, 3, 4];
const MODE_FIELDS = ['emailVerificationMode', 'phoneVerificationMode'];
const EXEMPTION_FIELDS = ['isSubscriberExempt', 'isVIPExempt', 'isModeratorExempt'];

/** Whom the mode "PARTIAL" asks: first-time chatters, and accounts younger than a week. */
const PARTIAL_CONFIG = {
  shouldRestrictFirstTimeChatters: true,
  shouldRestrictBasedOnAccountAge: true,
  shouldRestrictBasedOnFollowerAge: false,
  minimumAccountAgeInMinutes: 10_080,
  minimumFollowerAgeInMinutes: 0,
};

const PUSHED_PARTIAL_CONFIG = Object.fromEntries(
  Object.entries(PARTIAL_CONFIG).map(([field, value]) => [
    field
      .replace(/^shouldR/, 'r')
      .replace(/[A-Z]/g, '_$&')
      .toLowerCase(),
    value,
  ]),
);

type Input = Record<string, unknown>;

const isAbsentOrIn = (allowed: readonly unknown[], value: unknown) =>
  value === undefined || allowed.includes(value);

export const areValidSettings = (input: Input): boolean =>
  isAbsentOrIn(VODEDER_LEVELS, input.vodederLevel) &&
  MODE_FIELDS.every((field) => isAbsentOrIn(VERIFICATION_MODES, input[field]));

function store(channel: WorldUser, settings: object): void {
  channel.chatSettings = { ...(channel.chatSettings as object | undefined), ...settings };
}

/** Stores the VodeDer level and the verification options that `input` names, and pushes changed options. */
export function changeSettings({ world, publish }: ServiceContext, channel: WorldUser, input: Input): void {
  if (input.vodederLevel !== undefined) store(channel, { vodederLevel: input.vodederLevel });

  const changed = [...MODE_FIELDS, ...EXEMPTION_FIELDS].filter((field) => input[field] !== undefined);
  if (changed.length === 0) return;
  const options: Input = {
    ...chatSettingsOf(channel, world).accountVerificationOptions,
    ...Object.fromEntries(changed.map((field) => [field, input[field]])),
    partialEmailVerificationConfig: PARTIAL_CONFIG,
    partialPhoneVerificationConfig: PARTIAL_CONFIG,
  };
  store(channel, { accountVerificationOptions: options });

  const modes = {
    account_verification_options: {
      email_verification_mode: VERIFICATION_MODES.indexOf(options.emailVerificationMode),
      phone_verification_mode: VERIFICATION_MODES.indexOf(options.phoneVerificationMode),
      partial_email_verification_config: PUSHED_PARTIAL_CONFIG,
      partial_phone_verification_config: PUSHED_PARTIAL_CONFIG,
      subscribers_exempt: options.isSubscriberExempt === true,
      vips_exempt: options.isVIPExempt === true,
      moderators_exempt: options.isModeratorExempt === true,
    },
  };
  publish(streamChatRoomModes(channel.id), {
    type: 'updated_room',
    data: { room: { channel_id: channel.id, modes } },
  });
}
