import {
  bindHostModule,
  callHost,
  findHostEvents,
  type HostEventSource,
  type HostModule,
  hostEvent,
  subscribeToHost,
} from '#app/host';
import { createListeners, isRecord, joinSubscriptions, type Subscription } from '#app/platform';
import { type AdCueEvent, type AdState, adKey, type MafOpportunity, NO_AD, readAdCueEvent } from './cues';
import {
  addMafListener,
  deliverMafCue,
  getRawAdState,
  subscribeRawAdState,
  subscribeRawCueEvents,
} from './raw-cues';
import { asRecord, asText, parseRecord } from './records';
import { type AdVerifications, parseAdVerifications } from './verification';

const MODULE = 'VexoraAdState';
const STATE_CHANGED = hostEvent<{ state: AdState }>('AdStateChanged', MODULE);
/** A cue of the stream: JSON text, as the player view's `onTextCue` sends it. */
const TEXT_CUE = hostEvent<{ text: string }>('AdTextCue', MODULE);

interface AdStateSource {
  getState(): AdState;
  subscribe(listener: (state: AdState) => void): Subscription;
  subscribeCueEvents(listener: (event: AdCueEvent) => void): Subscription;
}

export interface AdStateController extends AdStateSource {
  /** Hides the ad that plays now; the same one, reported again, stays hidden. */
  expire(): void;
  /** Whether the host reports no ads. */
  readonly isStub: boolean;
}

/** Adapts the host's raw module, whose ads carry unparsed verification scripts. */
export function createAdStateAdapter(module: HostModule, events: HostEventSource | null): AdStateSource {
  const cueListeners = createListeners<[AdCueEvent]>(() => {
    const texts = subscribeToHost(TEXT_CUE, onText, events);
    return () => texts.remove();
  });
  let lastParsed: { raw: string; verifications: AdVerifications } | undefined;

  function read(state: unknown): AdState {
    const { playing, ad } = asRecord(state);
    if (playing !== true || !isRecord(ad)) return NO_AD;
    const { verificationResourcesRaw, ...rest } = ad;
    const raw = asText(verificationResourcesRaw);
    if (!raw) return state as AdState;
    if (lastParsed?.raw !== raw) lastParsed = { raw, verifications: parseAdVerifications(raw) };
    const { resources, notExecutedUrls } = lastParsed.verifications;
    return {
      ...(state as AdState),
      ad: {
        ...rest,
        ...(resources && { verificationResources: resources }),
        ...(notExecutedUrls && { verificationNotExecutedUrls: notExecutedUrls }),
      },
    } as AdState;
  }

  function onText({ text }: { text: unknown }): void {
    const cue = parseRecord(asText(text)) ?? {};
    if (cue.CLASS === 'vexora-maf-ad') deliverMafCue(cue);
    else cueListeners.notify(readAdCueEvent(cue));
  }

  return {
    getState: () => read(callHost(MODULE, module, 'getState')?.result),
    subscribe: (listener) => subscribeToHost(STATE_CHANGED, ({ state }) => listener(read(state)), events),
    subscribeCueEvents: cueListeners.add,
  };
}

/** An ad state in memory that the caller changes. Stands in where the host has none. */
export function createAdStateStub() {
  const stateListeners = createListeners<[AdState]>();
  const cueListeners = createListeners<[AdCueEvent]>();
  let state = NO_AD;
  const stub = {
    isStub: true,
    getState: () => state,
    subscribe: stateListeners.add,
    subscribeCueEvents: cueListeners.add,
    setState(next: AdState) {
      state = next;
      stateListeners.notify(next);
    },
    emitCueEvent(event: AdCueEvent) {
      cueListeners.notify(event);
      if (event.kind === 'pod-end') stub.expire();
    },
    expire() {
      if (state.playing) stub.setState(NO_AD);
    },
  };
  return stub satisfies AdStateController;
}

/** A module of script already has the methods of an `AdStateSource`. */
const adapt = (module: HostModule): HostModule =>
  typeof module.subscribe === 'function'
    ? module
    : { ...createAdStateAdapter(module, findHostEvents(MODULE)) };

const keyOf = (state: AdState): string | null => (state.playing ? adKey(state.ad) : null);

/** The stream's ad state: from its own cues if it has any, else from the host. */
export function createAdStateController(hostModule?: object): AdStateController {
  /** The ads in the stream, for a player that doesn't send their cues as `onTextCue`. */
  const host = bindHostModule<AdStateSource>(
    {
      name: MODULE,
      methods: { getState: 'object', subscribe: 'subscription', subscribeCueEvents: 'subscription' },
      substitute: createAdStateStub(),
      adapter: adapt,
    },
    hostModule && { module: hostModule },
  );
  const expiries = createListeners<[AdState]>();
  let expired: string | null = null;

  const masked = (state: AdState): AdState => (state.playing && keyOf(state) !== expired ? state : NO_AD);
  const getState = () => masked(getRawAdState() ?? host.getState());

  return {
    getState,
    subscribe: (listener) =>
      joinSubscriptions(
        host.subscribe((state) => listener(masked(getRawAdState() ?? state))),
        subscribeRawAdState(() => listener(getState())),
        expiries.add(listener),
      ),
    subscribeCueEvents: (listener) =>
      joinSubscriptions(host.subscribeCueEvents(listener), subscribeRawCueEvents(listener)),
    expire() {
      const state = getState();
      if (!state.playing) return;
      expired = keyOf(state);
      expiries.notify(NO_AD);
    },
    get isStub() {
      return host.isStub;
    },
  };
}

/** The app's shared ad state. */
export const adState = createAdStateController();

let mafSubscribers = 0;
let hostCues: Subscription | undefined;

/** Subscribes to the stream's opportunities to show an ad beside it. */
export function subscribeMafOpportunity(listener: (opportunity: MafOpportunity) => void): Subscription {
  const subscription = addMafListener(listener);
  // The host sends cues only while it has a subscriber.
  if (++mafSubscribers === 1) hostCues = adState.subscribeCueEvents(() => {});
  let isOver = false;
  return {
    remove() {
      if (isOver) return;
      isOver = true;
      subscription.remove();
      if (--mafSubscribers === 0) hostCues?.remove();
    },
  };
}
