/*
 * Defines the controls that change a channel's rewards and points settings while the service runs.
 * Each one finds the channel, changes the stored settings in place and then publishes the result,
 * so that connected clients follow without a new query. The order matters: the messages are built
 * from the stored objects, so a push sent before the change would carry old values.
 */
import { randomUUID } from 'node:crypto';
import { channelPointsSettings, rewardSettings } from '#app/pubsub/topics';
import type { Controls } from '../../part';
import { requireChannel } from '../../world';
import { type CustomReward, createReward } from './catalogue';
import { publishReward, wireImage } from './reward-pushes';
import { automaticRewardOf, pointsSettingsOf } from './state';

export const rewardControls: Controls = {
  reward: {
    about:
      'Adds a custom reward, or changes the one with that title: cost, zibsCost, prompt, isPaused, isSoldOut, ' +
      'isSubOnly, isUserInputRequired, maxPerStream, maxPerUserPerStream, cooldownSeconds. "remove" deletes it.',
    example: { channel: 'orla', title: 'Drink some water', cost: 175 },
    // Everything besides the channel, the title and `remove` ends up in `fields` and is written to
    // the reward.
    run({ channel: login, title, remove, ...fields }, service) {
      const channel = requireChannel(service.world, login);
      // The title is the key for finding the reward, so a call with a new title adds a reward and
      // does not rename one.
      if (typeof title !== 'string' || !title) throw new Error('Name the reward by its title');
      const settings = pointsSettingsOf(service.world, channel);
      const known = settings.customRewards.find((reward) => reward.title === title);
      if (remove) {
        if (!known) throw new Error(`There is no reward "${title}"`);
        // Compares by identity, so only the found object goes, even if another reward has the same
        // title. Further calls can remove the others.
        settings.customRewards = settings.customRewards.filter((reward) => reward !== known);
        const data = { deleted_reward: { id: known.id } };
        service.publish(rewardSettings(channel.id), { type: 'custom-reward-deleted', data });
        return known.id;
      }
      const changes: Partial<CustomReward> = fields;
      // A known reward is changed in place, which keeps its id, its count and a running cooldown.
      // Setting 'Drink some water' to 175 alters just the cost and is pushed as 'updated'; an
      // unknown title gets a random id, the catalogue's defaults and a push as 'created'.
      const reward = known
        ? Object.assign(known, changes)
        : createReward({ id: randomUUID(), title, ...changes });
      if (!known) settings.customRewards.push(reward);
      publishReward(service, channel, reward, known ? 'updated' : 'created');
      return reward.id;
    },
  },
  'automatic-reward': {
    about: 'Changes the cost of an automatic reward, or turns it off or on.',
    example: { channel: 'orla', type: 'SEND_HIGHLIGHTED_MESSAGE', cost: 120, isEnabled: true },
    run({ channel: login, type, cost, isEnabled }, service) {
      const channel = requireChannel(service.world, login);
      const reward = automaticRewardOf(service.world, channel, String(type));
      if (!reward) throw new Error(`There is no automatic reward "${type}"`);
      // The type checks tell an absent field from 0 or false, so a cost of 0 and turning the
      // reward off both take effect, and a field left out keeps its value.
      if (typeof cost === 'number') reward.cost = cost;
      if (typeof isEnabled === 'boolean') reward.isEnabled = isEnabled;
      const updated_reward = {
        reward_type: type,
        cost: reward.cost,
        is_enabled: reward.isEnabled,
        is_in_stock: true,
      };
      service.publish(rewardSettings(channel.id), {
        type: 'automatic-reward-updated',
        data: { updated_reward },
      });
    },
  },
  'points-settings': {
    about: "Renames a channel's points, or turns them off or on.",
    example: { channel: 'orla', name: 'Shells', isEnabled: true },
    run({ channel: login, name, isEnabled }, service) {
      const channel = requireChannel(service.world, login);
      const own = pointsSettingsOf(service.world, channel);
      // An empty string counts as a name, so it can clear one that was set.
      if (typeof name === 'string') own.name = name;
      if (typeof isEnabled === 'boolean') own.isEnabled = isEnabled;
      // A channel without its own image keeps null here; otherwise the stored path becomes a full
      // address.
      const image = own.image && wireImage(service, own.image);
      const settings = { channel_id: channel.id, is_enabled: own.isEnabled, name: own.name, image };
      service.publish(channelPointsSettings(channel.id), {
        type: 'channel-settings-update',
        data: { settings },
      });
    },
  },
};
