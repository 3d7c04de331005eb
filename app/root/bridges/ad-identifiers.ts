import { asText, bindHostModule, HOST_EVENTS, subscribeToHost } from '#app/host';
import type { Subscription } from '#app/platform';
import { setAdGdprlStatus, setAdvertisingId, setLimitAdTracking } from '#app/player/ads';

/** The device's advertising id, and the viewer's consent. */
const hostAdIdentifiers = bindHostModule({
  name: 'VexoraRNAdIdentifiers',
  methods: { requestAdIdentifiers: 'nothing' },
  substitute: {
    /** Answer with `VexoraRNAdIdentifiers:state`. */
    requestAdIdentifiers() {},
  },
});

/** Requests the device's advertising id, and follows the host's updates while the app runs. */
export function startAdIdentifierSync(): Subscription {
  const subscription = subscribeToHost(HOST_EVENTS.adIdentifiers, (identifiers) => {
    const { advertisingId, limitAdTracking, gdprlStatus } = identifiers;
    setAdvertisingId(asText(advertisingId) ?? '');
    setAdGdprlStatus(asText(gdprlStatus));
    setLimitAdTracking(typeof limitAdTracking === 'boolean' ? limitAdTracking : undefined);
  });
  hostAdIdentifiers.requestAdIdentifiers();
  return subscription;
}
