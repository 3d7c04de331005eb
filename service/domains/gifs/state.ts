import { randomUUID } from 'node:crypto';
import { perWorld } from '../../world';

export const gifStateOf = perWorld(() => ({
  apiKey: randomUUID(),
  cooldownSeconds: 10,
  isSendingDown: false,
  /** How many of the next provider requests fail. */
  failures: 0,
  /** When each viewer may send again, in epoch milliseconds. */
  cooldownEnds: new Map<string, number>(),
}));
