/*
 * Turns pushed chat verification settings into the shape that the cached chat settings use. A push
 * on the room modes topic is checked against the schemas, its snake_case fields and numeric modes
 * are converted, and the result replaces accountVerificationOptions in the cache. The default
 * options go through the same converter, so they have the same shape as pushed ones.
 */
import { useApolloClient } from '@apollo/client/react';
import * as v from 'valibot';
import type { FactQuery } from '#app/platform';
import { streamChatRoomModes } from '#app/pubsub/topics';
import { readPushData, usePushedFact } from '#web/platform';
import { updateCachedChatSettings } from './chat-settings';

/**
 * With a default, nullish turns both null and a missing field into that default, so parsed flags
 * are plain booleans and parsed minutes plain numbers.
 */
const flag = v.nullish(v.boolean(), false);
const minutes = v.nullish(v.number(), 0);

const PARTIAL_CONFIG = v.object({
  restrict_first_time_chatters: flag,
  restrict_based_on_account_age: flag,
  restrict_based_on_follower_age: flag,
  minimum_account_age_in_minutes: minutes,
  minimum_follower_age_in_minutes: minutes,
});

/**
 * The two modes have no default: options without a numeric mode fail the schema, whereas missing
 * exemptions read as false and missing partial configurations are allowed.
 */
const OPTIONS = v.object({
  email_verification_mode: v.number(),
  partial_email_verification_config: v.nullish(PARTIAL_CONFIG),
  phone_verification_mode: v.number(),
  partial_phone_verification_config: v.nullish(PARTIAL_CONFIG),
  subscribers_exempt: flag,
  vips_exempt: flag,
  moderators_exempt: flag,
});

const ROOM_UPDATE = v.object({
  room: v.object({ modes: v.nullish(v.object({ account_verification_options: v.nullish(OPTIONS) })) }),
});

export function verificationModeFromNumber(mode: number): 'NONE' | 'PARTIAL' | 'ALL' {
  // Any number other than 0 and 1 counts as "ALL", so an unknown mode reads as the strictest one.
  if (mode === 0) return 'NONE';
  return mode === 1 ? 'PARTIAL' : 'ALL';
}

/** Converts a pushed configuration. A missing one restricts nobody. */
const partialConfigFromPush = (config: v.InferOutput<typeof PARTIAL_CONFIG> | null | undefined) => ({
  __typename: 'ChatPartialVerificationConfig' as const,
  shouldRestrictFirstTimeChatters: config?.restrict_first_time_chatters ?? false,
  shouldRestrictBasedOnAccountAge: config?.restrict_based_on_account_age ?? false,
  shouldRestrictBasedOnFollowerAge: config?.restrict_based_on_follower_age ?? false,
  minimumAccountAgeInMinutes: config?.minimum_account_age_in_minutes ?? 0,
  minimumFollowerAgeInMinutes: config?.minimum_follower_age_in_minutes ?? 0,
});

/**
 * Expects a payload that OPTIONS has parsed, since the exemptions are copied without a fallback of
 * their own.
 */
export const verificationOptionsFromPush = (payload: v.InferOutput<typeof OPTIONS>) => ({
  __typename: 'ChatAccountVerificationOptions' as const,
  emailVerificationMode: verificationModeFromNumber(payload.email_verification_mode),
  partialEmailVerificationConfig: partialConfigFromPush(payload.partial_email_verification_config),
  phoneVerificationMode: verificationModeFromNumber(payload.phone_verification_mode),
  partialPhoneVerificationConfig: partialConfigFromPush(payload.partial_phone_verification_config),
  isSubscriberExempt: payload.subscribers_exempt,
  isVIPExempt: payload.vips_exempt,
  isModeratorExempt: payload.moderators_exempt,
});

/**
 * The partial configurations are left out, so the converter fills them with false and 0. The PURE
 * mark lets a bundler drop this call at module level when nothing imports the result.
 */
export const defaultAccountVerificationOptions = /* @__PURE__ */ verificationOptionsFromPush({
  email_verification_mode: 0,
  phone_verification_mode: 0,
  subscribers_exempt: false,
  vips_exempt: false,
  moderators_exempt: false,
});

/** Keeps the cached verification options current when another moderator changes them. */
export function usePushedVerificationOptions(channelID: string, query: FactQuery): void {
  const { cache } = useApolloClient();
  usePushedFact({
    topic: streamChatRoomModes(channelID).topic,
    fold(message) {
      const payload = readPushData(message, 'updated_room', ROOM_UPDATE)?.room.modes
        ?.account_verification_options;
      // A room update can come without verification options. Returning here leaves the cached ones
      // as they are, where converting a default would wipe them.
      if (!payload) return;
      updateCachedChatSettings(cache, channelID, {
        accountVerificationOptions: verificationOptionsFromPush(payload),
      });
    },
    query,
  });
}
