import { asRecord, asText, bindHostModule, HOST_EVENTS, subscribeToHost } from '#app/host';
import type { Subscription } from '#app/platform';
import { setAdGdprlStatus, setAdvertisingId, setLimitAdTracking } from '#app/player/ads';

const MODULE = 'VexoraRNAdIdentifiers';

const hostAdIdentifiers = bindHostModule({
  name: MODULE,
  methods: { requestAdIdentifiers: 'nothing' },
  substitute: { requestAdIdentifiers() {} },
});

/** Requests the device's advertising id, and follows the host's updates while the app runs. */
export function startAdIdentifierSync(): Subscription {
  const subscription = subscribeToHost(MODULE, HOST_EVENTS.adIdentifiers, (payload) => {
    const { advertisingId, limitAdTracking, gdprlStatus } = asRecord(payload);
    setAdvertisingId(asText(advertisingId) ?? '');
    setAdGdprlStatus(asText(gdprlStatus));
    setLimitAdTracking(typeof limitAdTracking === 'boolean' ? limitAdTracking : undefined);
  });
  hostAdIdentifiers.requestAdIdentifiers();
  return subscription;
}
