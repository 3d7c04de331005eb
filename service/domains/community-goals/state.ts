/*
 * Holds each world's community goals as one list per channel, and fills those lists with seeded or
 * example goals. Readers get the stored objects themselves, so code that contributes to a goal
 * changes it in place without writing it back. Seeding replaces a channel's whole list, while the
 * example goal replaces only its earlier self.
 */
import { perWorld, type World, type WorldUser } from '../../world';

const HOUR = 3_600_000;

/**
 * The service's own record of a goal; publishGoal maps it to the names used in messages.
 */
export interface Goal {
  id: string;
  title: string;
  description: string;
  /**
   * UNSTARTED, STARTED or ENDED. Only a STARTED goal takes points.
   */
  status: string;
  type: string;
  amountNeeded: number;
  pointsContributed: number;
  smallContribution: number;
  /**
   * The most that one viewer can give during a stream; 0 lifts the limit.
   */
  perStreamUserMaximumContribution: number;
  backgroundColor: string;
  startedAt?: string;
  endedAt: string | null;
  image: { url: string };
  /** The points given during this stream, by viewer id. */
  tallies: Map<string, number>;
}

/** Goals by channel id. */
const goalsByChannel = perWorld(() => new Map<string, Goal[]>());

/**
 * A channel without goals gets a new empty array that isn't stored, so adding a goal means setting
 * the list in the map, as the functions below do.
 */
export const goalsOf = (world: World, channel: WorldUser): Goal[] =>
  goalsByChannel(world).get(channel.id) ?? [];

/** Starts two goals: one nearly full, and one with a low limit per stream and no end. */
export function seedGoals(world: World, channel: WorldUser): void {
  const running = { status: 'STARTED', type: 'CREATOR', smallContribution: 100 };
  goalsByChannel(world).set(channel.id, [
    {
      ...running,
      id: `${channel.id}-night`,
      title: 'A midnight stream',
      description: 'Fill the jar and we stay up until the stars go out.',
      amountNeeded: 50_000,
      pointsContributed: 49_500,
      perStreamUserMaximumContribution: 2000,
      backgroundColor: '#5B4BDB',
      endedAt: new Date(world.now() + 60 * HOUR).toISOString(),
      image: { url: '/images/goal/moon.svg' },
      tallies: new Map(),
    },
    {
      ...running,
      id: `${channel.id}-tree`,
      title: 'Plant an apple tree',
      description: 'Chat gets to name it.',
      amountNeeded: 200_000,
      pointsContributed: 61_250,
      perStreamUserMaximumContribution: 250,
      backgroundColor: '#1F8A5B',
      endedAt: null,
      image: { url: '/images/goal/tree.svg' },
      tallies: new Map(),
    },
  ]);
}

/** Sets the state of the goal that the `challenge-*` examples report. */
export function keepExampleGoal(
  world: World,
  channel: WorldUser,
  status: string,
  pointsContributed: number,
): void {
  // The fixed id lets each example event find and replace the goal left by the one before.
  const id = 'example-challenge';
  const goals = goalsOf(world, channel);
  // Keeps the first start time as the example moves from STARTED to ENDED. An UNSTARTED goal
  // stores none, so the start that follows it takes the current time.
  const startedAt = goals.find((goal) => goal.id === id)?.startedAt ?? new Date(world.now()).toISOString();
  // The example goes to the end, so the seeded goals keep their indexes for the community-goal
  // control. Its tallies start empty each time.
  goalsByChannel(world).set(channel.id, [
    ...goals.filter((goal) => goal.id !== id),
    {
      id,
      title: 'One song in another language',
      description: 'Chat picks the language.',
      status,
      type: 'CREATOR',
      amountNeeded: 50_000,
      pointsContributed,
      smallContribution: 100,
      perStreamUserMaximumContribution: 2000,
      backgroundColor: '#5B4BDB',
      ...(status !== 'UNSTARTED' && { startedAt }),
      endedAt: null,
      image: { url: '/images/goal/moon.svg' },
      tallies: new Map(),
    },
  ]);
}
