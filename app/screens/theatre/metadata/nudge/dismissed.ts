import { bindHostModule } from '#app/host';
import { isRecord, type ViewerId } from '#app/platform';
import { changeForViewer, changeStorageValue, createViewerStorageKey, getStorageValue } from '#app/storage';

/** The channels whose callout was dismissed, by id. Used only where the host doesn't keep the dismissals. */
export const recommendedFollowsCalloutDismissed = createViewerStorageKey<Record<string, true>>(
  'recommendedFollowsCalloutDismissed',
  {},
  isRecord,
);

const inMemory = new Set<string>();

/** The channels whose follow nudge was dismissed by the viewer who is signed in now. Another one has their own. */
const hostDismissals = bindHostModule({
  name: 'VexoraRecommendedFollowsDismissedModule',
  methods: { isDismissed: 'boolean', markDismissed: 'unknown' },
  substitute: {
    isDismissed: (channelId: string) => inMemory.has(channelId),
    /** May return a promise. */
    markDismissed: (channelId: string): unknown => inMemory.add(channelId),
  },
});

export const isDismissedStoreNative = (): boolean => !hostDismissals.isStub;

/** Without the host, this is false until the storage key has hydrated. */
export const isFollowNudgeDismissed = (channelId: string, viewerId: ViewerId): boolean =>
  isDismissedStoreNative()
    ? hostDismissals.isDismissed(channelId)
    : getStorageValue(recommendedFollowsCalloutDismissed.of(viewerId))[channelId] === true;

export async function markFollowNudgeDismissed(channelId: string, viewerId: ViewerId): Promise<void> {
  if (isDismissedStoreNative()) {
    await hostDismissals.markDismissed(channelId);
    return;
  }
  changeForViewer(recommendedFollowsCalloutDismissed, viewerId, (own) =>
    changeStorageValue(own, (dismissed) => ({ ...dismissed, [channelId]: true as const })),
  );
}
