import { pinnedChat } from '#app/pubsub/topics';
import type { ServiceContext } from '../../part';
import { inSeconds, type Pin, pinPayload } from '../../push/payloads';
import { perWorld, type World, type WorldUser } from '../../world';

/** The pins by channel. Each channel has one; a new one replaces it. */
const pinsOf = perWorld(() => new Map<WorldUser, Pin>());
const countOf = perWorld(() => ({ pins: 0 }));

const timeIn = (world: World, seconds: number) => new Date(world.now() + seconds * 1000).toISOString();

/** A channel's pin, unless it has ended. */
export function pinOf(world: World, channel: WorldUser): Pin | undefined {
  const pin = pinsOf(world).get(channel);
  return pin?.endsAt && Date.parse(pin.endsAt) <= world.now() ? undefined : pin;
}

/** Stores a pin whose push message somebody else sends. */
export const keepPin = (world: World, channel: WorldUser, pin: Pin): void =>
  void pinsOf(world).set(channel, pin);

export function findPin(world: World, id: string): { channel: WorldUser; pin: Pin } | undefined {
  const channel = [...pinsOf(world).keys()].find((candidate) => pinOf(world, candidate)?.id === id);
  const pin = channel && pinOf(world, channel);
  return pin && { channel, pin };
}

export function unpin({ world, publish }: ServiceContext, channel: WorldUser): void {
  const pin = pinsOf(world).get(channel);
  if (!pin) return;
  pinsOf(world).delete(channel);
  publish(pinnedChat(channel.id), { type: 'unpin-message', data: { id: pin.id } });
}

/** Pins a message. Without `seconds` the pin stays until it is taken down. */
export function pinMessage(
  service: ServiceContext,
  channel: WorldUser,
  parts: Pick<Pin, 'pinnedBy' | 'pinnedMessage'>,
  seconds?: number,
): Pin {
  const { world } = service;
  unpin(service, channel);
  const now = timeIn(world, 0);
  const pin: Pin = {
    ...parts,
    id: `pin-${++countOf(world).pins}`,
    type: 'MOD',
    startsAt: now,
    updatedAt: now,
    endsAt: seconds ? timeIn(world, seconds) : undefined,
  };
  pinsOf(world).set(channel, pin);
  service.publish(pinnedChat(channel.id), pinPayload(pin, world.badgesIn(pin.pinnedMessage.sender, channel)));
  return pin;
}

export function setPinDuration(
  { world, publish }: ServiceContext,
  channel: WorldUser,
  pin: Pin,
  seconds?: number,
) {
  pin.updatedAt = timeIn(world, 0);
  pin.endsAt = seconds ? timeIn(world, seconds) : undefined;
  const data = {
    id: pin.id,
    updated_at: inSeconds(pin.updatedAt),
    ends_at: pin.endsAt && inSeconds(pin.endsAt),
  };
  publish(pinnedChat(channel.id), { type: 'update-message', data });
}
