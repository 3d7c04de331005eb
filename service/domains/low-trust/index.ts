/*
 * Connects the low-trust records to chat screening, a query, a mutation, a control and a step that
 * runs before play. Treatments from the last three all end in `treatChatter`, which stores and
 * pushes them. The mutation acts for the viewer and answers refusals with an error code, while the
 * control and the step act in the broadcaster's name and the control throws on an unknown
 * treatment.
 */
import { mayModerate } from '../../chat/rules';
import type { Domain } from '../../part';
import { requireUser, type World } from '../../world';
import { lowTrustOf, type Suspicion, screenMessage, TREATMENTS, treatChatter } from './actions';

/**
 * An unknown or absent reason gives undefined, which makes `treatChatter` keep the findings
 * already on record.
 */
function suspicionOf(reason: unknown, world: World): Suspicion | undefined {
  if (reason === 'evader') return { types: ['DETECTED_BAN_EVADER'], banEvasion: { likelihood: 'LIKELY' } };
  if (reason === 'harasser') {
    return { types: ['DETECTED_POTENTIAL_HARASSER'], potentialHarasser: { likelihood: 'POSSIBLE' } };
  }
  if (reason !== 'shared-ban') return undefined;
  const { id, login: name, displayName } = requireUser(world, 'juniper');
  return { types: ['BANNED_IN_SHARED_CHANNEL'], sharedBanChannels: [{ id, name, displayName }] };
}

export const lowTrust: Domain = {
  title: 'Suspicious users',
  screenChatMessage: screenMessage,
  beforePlay: {
    'low-trust-user': ({ chatter: user, channel }, service) =>
      treatChatter(service, { user, channel, by: channel }, 'RESTRICTED'),
  },
  resolvers: {
    Query: {
      lowTrustUserProperties: (_source, { channelID, userID }, { world }) =>
        lowTrustOf(world, userID, channelID),
    },
    Mutation: {
      updateLowTrustUserTreatment(_source, { input }, { service, world, viewer }) {
        const [channel, user] = [world.users.get(input.channelID), world.users.get(input.targetID)];
        // The viewer's rights are tested before the target, so a viewer without them gets
        // NOT_PERMITTED even when the target does not exist.
        if (!viewer || !channel || !mayModerate(world, viewer, channel)) return { error: 'NOT_PERMITTED' };
        if (!user || mayModerate(world, user, channel)) return { error: 'INVALID_TARGET' };
        // No record counts as NONE. Clearing a chatter who was never treated is therefore
        // INVALID_UPDATE, as is RESTRICTED on top of RESTRICTED.
        const before = lowTrustOf(world, user.id, channel.id)?.treatment.type ?? 'NONE';
        if (input.treatment === before || !TREATMENTS.includes(input.treatment))
          return { error: 'INVALID_UPDATE' };
        return { properties: treatChatter(service, { user, channel, by: viewer }, input.treatment) };
      },
    },
  },
  controls: {
    'low-trust': {
      about: `The broadcaster marks a chatter as suspicious. Treatments: ${TREATMENTS.join(', ')}. Reasons: evader, harasser, shared-ban.`,
      example: { channel: 'marlow', login: 'mira', treatment: 'ACTIVE_MONITORING', reason: 'evader' },
      run({ channel, login, treatment, reason }, service) {
        const { world } = service;
        if (!TREATMENTS.includes(String(treatment))) throw new Error(`No treatment "${treatment}"`);
        const owner = requireUser(world, channel);
        const act = { user: requireUser(world, login), channel: owner, by: owner };
        // Unlike the mutation, this does not compare with the former treatment: a repeated run
        // stamps a new time and pushes again.
        treatChatter(service, act, String(treatment), suspicionOf(reason, world));
      },
    },
  },
  thingsToTry: [
    {
      title: 'Watch a suspicious user',
      hint: 'Only moderators see Mira’s message. Tap her name to lift the restriction.',
      channel: 'marlow',
      steps: [
        ['low-trust', { channel: 'marlow', login: 'mira', treatment: 'RESTRICTED', reason: 'evader' }],
        ['chat-say', { channel: 'marlow', login: 'mira', text: 'first time here, honest' }],
      ],
    },
  ],
};
