/*
 * Keeps one record per chatter and channel, in a map that belongs to the world, of how a
 * suspicious chatter is treated, and tells the channel's moderators about it. `treatChatter`
 * builds the record, stores it and pushes the new treatment. `screenMessage` later reads that
 * record for a chat draft, pushes the draft to the moderators and answers whether it is withheld.
 * Both pushes describe the record through `wireOf` and go out once per moderator, on a topic made
 * of the moderator's and the channel's ids.
 */
import { lowTrustUsers } from '#app/pubsub/topics';
import { moderatorsOf } from '../../chat/rules';
import type { ChatDraft, ServiceContext } from '../../part';
import { perWorld, type World, type WorldUser } from '../../world';

export const TREATMENTS = ['ACTIVE_MONITORING', 'RESTRICTED', 'NONE'];

/** What detection found out about a chatter. */
export interface Suspicion {
  types: string[];
  banEvasion?: { likelihood: 'LIKELY' | 'POSSIBLE' };
  potentialHarasser?: { likelihood: 'LIKELY' | 'POSSIBLE' };
  sharedBanChannels?: { id: string; name: string; displayName: string }[];
}

interface LowTrust extends Suspicion {
  id: string;
  treatment: { type: string; updatedAt: string; updatedBy: WorldUser };
}

/**
 * The key is the record's own `id`, channel first: user 7 in channel 3 is stored under "3-7".
 * `lowTrustOf` builds the same string, so the two must change together.
 */
const recordsOf = perWorld(() => new Map<string, LowTrust>());

/** A chatter's low-trust record in a channel; none when moderators never treated them. */
export const lowTrustOf = (world: World, userId: string, channelId: string) =>
  recordsOf(world).get(`${channelId}-${userId}`);

/**
 * A finding that is absent still yields a value: without `banEvasion` the evaluation is
 * UNLIKELY_EVADER, with a likelihood of LIKELY it is LIKELY_EVADER.
 */
const wireOf = ({ id, types, treatment, ...found }: LowTrust, channel: WorldUser) => ({
  low_trust_id: id,
  channel_id: channel.id,
  treatment: treatment.type === 'NONE' ? 'NO_TREATMENT' : treatment.type,
  types,
  updated_at: treatment.updatedAt,
  updated_by: { id: treatment.updatedBy.id, login: treatment.updatedBy.login },
  ban_evasion_evaluation: `${found.banEvasion?.likelihood ?? 'UNLIKELY'}_EVADER`,
  potential_harasser_evaluation: `${found.potentialHarasser?.likelihood ?? 'UNLIKELY'}_SUS_CHATTER`,
  shared_ban_channel_ids: found.sharedBanChannels?.map(({ id }) => id),
});

function pushToModerators(
  { world, publish }: ServiceContext,
  channel: WorldUser,
  type: string,
  data: object,
) {
  for (const id of moderatorsOf(world, channel)) publish(lowTrustUsers(id, channel.id), { type, data });
}

/** Monitors, restricts or clears a chatter. What detection found earlier stays on the record. */
export function treatChatter(
  service: ServiceContext,
  { user, channel, by }: { user: WorldUser; channel: WorldUser; by: WorldUser },
  type: string,
  suspicion?: Suspicion,
): LowTrust {
  const { world } = service;
  // A new suspicion replaces the earlier findings as a whole; the two are not merged.
  const found = suspicion ?? lowTrustOf(world, user.id, channel.id);
  // MANUALLY_ADDED stands for "nothing detected", so it must not count as a finding. A chatter
  // restricted by hand has ['MANUALLY_ADDED']; clearing them filters that down to [], and a later
  // restriction puts it back. DETECTED_BAN_EVADER survives each of these changes.
  const detected = found?.types.filter((code) => code !== 'MANUALLY_ADDED') ?? [];
  const record = {
    ...found,
    id: `${channel.id}-${user.id}`,
    types: type === 'NONE' || detected.length > 0 ? detected : ['MANUALLY_ADDED'],
    treatment: { type, updatedAt: new Date(world.now()).toISOString(), updatedBy: by },
  };
  recordsOf(world).set(record.id, record);
  pushToModerators(service, channel, 'low_trust_user_treatment_update', {
    ...wireOf(record, channel),
    target_user_id: user.id,
    target_user: user.login,
    target_user_display_name: user.displayName,
  });
  return record;
}

/** Pushes a watched chatter's message to the moderators. A restricted chatter's goes nowhere else. */
export function screenMessage({ id, user, channel, text }: ChatDraft, service: ServiceContext) {
  const { world } = service;
  const record = lowTrustOf(world, user.id, channel.id);
  // Clearing a chatter keeps the record with treatment NONE, so a missing record and a cleared one
  // both have to pass here.
  if (!record || record.treatment.type === 'NONE') return undefined;
  const badges = world.badgesIn(user, channel).map((badge) => {
    const [set_id, version] = badge.split('/');
    return { set_id, version };
  });
  const sender = { login: user.login, display_name: user.displayName, chat_color: user.chatColor, badges };
  pushToModerators(service, channel, 'low_trust_user_new_message', {
    message_id: id,
    sent_at: new Date(world.now()).toISOString(),
    message_content: { text },
    low_trust_user: { ...wireOf(record, channel), id: user.id, sender },
  });
  return record.treatment.type === 'RESTRICTED' ? 'withheld' : undefined;
}
