import type { AnalyticsClient } from '#app/platform';
import { CLIPS_MINUTE_WATCHED_EVENT, MINUTE_WATCHED_EVENT } from './forwarder';

/** Wraps an analytics client, and calls a listener for each watched minute that it tracks. */
export function withWatchMinuteObserver<Client extends AnalyticsClient>(
  analytics: Client,
  onMinuteWatched: () => void,
): Client {
  const track: AnalyticsClient['track'] = (event, properties) => {
    analytics.track(event, properties);
    if (event !== MINUTE_WATCHED_EVENT && event !== CLIPS_MINUTE_WATCHED_EVENT) return;
    try {
      onMinuteWatched();
    } catch {
      // The minute is already tracked; the listener handles its own errors.
    }
  };
  // Callers keep the functions they read, and compare them.
  const bound = new Map<PropertyKey, unknown>([['track', track]]);
  return new Proxy(analytics, {
    get(client, name) {
      if (bound.has(name)) return bound.get(name);
      const member: unknown = Reflect.get(client, name);
      if (typeof member !== 'function') return member;
      bound.set(name, member.bind(client));
      return bound.get(name);
    },
  });
}
