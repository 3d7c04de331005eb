import { createListeners, type Subscription } from '#app/platform';
import { hostFollowChanges } from './host-changes';

const localListeners = createListeners<[viewerId: string, channelId: string]>();
const categoryListeners = createListeners<[]>();

/** Announces that the viewer has followed or unfollowed a category. */
export const reportCategoryFollowCommitted = (): void => categoryListeners.notify();
export const subscribeCategoryFollowChanges = (listener: () => void): Subscription =>
  categoryListeners.add(listener);

/** Announces a follow change that this surface has made: to its own listeners, and through the host to the others. */
export function reportFollowCommitted(viewerId: string, channelId: string): void {
  hostFollowChanges.reportCommitted(viewerId, channelId);
  localListeners.notify(viewerId, channelId);
}

/** Reports the viewer's follow changes on any surface. One change may be reported twice, since the host echoes it. */
export function subscribeFollowChanges(
  viewerId: string,
  listener: (channelId: string) => void,
): Subscription {
  const notify = (changedBy: string, channelId: string) => {
    if (changedBy === viewerId) listener(channelId);
  };
  const local = localListeners.add(notify);
  const host = hostFollowChanges.subscribe((changes) => {
    for (const change of changes) notify(change.viewerId, change.channelId);
  });
  return {
    remove() {
      local.remove();
      host.remove();
    },
  };
}
