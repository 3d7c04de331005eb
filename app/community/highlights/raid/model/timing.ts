const DEFAULT_RAID_DURATION_SECONDS = 90;
const CREATOR_WAITING_SECONDS = 10;

export const totalRaidSeconds = (seconds: number | undefined): number =>
  seconds || DEFAULT_RAID_DURATION_SECONDS;

/** The whole seconds since `createdAt` (epoch seconds); 0 if that is unknown or in the future. */
const elapsedSince = (createdAt: number | undefined, nowMs: number): number =>
  createdAt ? Math.max(0, Math.floor(nowMs / 1000) - createdAt) : 0;

/** When the creator may start the raid, in epoch milliseconds. `seenAtMs` is when its first message arrived. */
export const creatorReadyAt = (raidCreatedAt: number | undefined, seenAtMs: number): number =>
  seenAtMs + (CREATOR_WAITING_SECONDS - elapsedSince(raidCreatedAt, seenAtMs)) * 1000;

/** A whole number from 0 to `max`, inclusive. */
export const randomInt = (max: number): number =>
  max > 0 ? Math.floor(Math.random() * (Math.floor(max) + 1)) : 0;
