import { createUser, perWorld, type World, type WorldUser } from '../../world';

const PLACES = ['harbour', 'attic', 'meadow', 'lantern', 'orchard', 'bridge'];
const DUTIES = ['watch', 'keeper', 'warden', 'usher'];

/** Reward requests from before this stream, by channel id. */
export const earlierRequestsOf = perWorld(() => new Map<string, number>());

/** Gives a channel more moderators than one page holds. They never chat. */
export function fillModerators(world: World, channel: WorldUser): void {
  const logins = DUTIES.flatMap((duty) => PLACES.map((place) => `${place}_${duty}`));
  logins.forEach((login, index) => {
    const fields = { id: String(88_001 + index), login, displayName: login };
    const user =
      world.userByLogin(login) ?? createUser(world, { ...fields, isLurker: true, isOnDuty: index < 2 });
    world.roomOf(channel.id).moderators.add(user.id);
  });
}
