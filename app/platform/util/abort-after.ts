import { clock } from '../ports';

/** Sends a request, and aborts it if that takes longer than `ms`. Some phones never give up a dead connection by themselves. */
export async function abortAfter<Answer>(
  ms: number,
  send: (signal: AbortSignal) => Promise<Answer>,
): Promise<Answer> {
  const request = new AbortController();
  const timer = clock().setTimeout(() => request.abort(), ms);
  try {
    return await send(request.signal);
  } finally {
    clock().clearTimeout(timer);
  }
}
