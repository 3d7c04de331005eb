/*
 * Turns a page's tree of components into analytics events, one cycle at a time. Completions climb
 * into childCompleted and onNodeCompleted; when the root itself completes, flushAllEvents claims
 * the app launch, decides whether the cycle is reported, sends the tree and then the transition,
 * and runs the waiting listeners. Components that join or complete later send their own events
 * through the same sendComponentEvents. Visibility is read once at construction and followed only
 * between startVisibilityTracking and dispose; a loss marks the events, and silences a launch.
 */
import {
  type AnalyticsClient,
  type AnalyticsProperties,
  type ApiQueryMetric,
  BUNDLE_EVAL_START,
  clock,
  createListeners,
  getErrorMessage,
  getRuntimeReadyTime,
  type Logger,
  noop,
  type VisibilitySource,
} from '#app/platform';
import { mintBenchmarkSessionId } from './benchmark-session';
import { ComponentLatencyTracker, type LatencyNodeSnapshot } from './component-tracker';

export interface LatencyRootContext {
  pageComponentName: string;
  destination: string;
  location: string;
  /**
   * Without a source the page counts as visible.
   */
  visibility?: VisibilitySource;
  /** Claims the app launch. Returns true only to the first caller. */
  consumeAppLaunch?(): boolean;
  /**
   * Asks about the launch without claiming it, for events that go out before the page is complete.
   */
  peekAppLaunch?(): boolean;
  consumeLandingPage?(): unknown;
  hasLostVisibilityDuringLaunch?(): boolean;
  /** "cold" when the process was started for it. */
  startupType?: string;
  isFromDeeplink?: boolean;
  /** When the host began to initialise the app. */
  appInitStartTime?: number;
  nativeStartup?: { osBootTime?: number; iosPrewarmed?: boolean; iosPrewarmedDuration?: number };
}

export interface LatencyCustomEvent {
  key: string;
  group: string;
  label: string;
  startTimestamp: number;
  /** When the event ended. Defaults to now. */
  endTimestamp?: number;
  benchmark?: number;
}

export interface LatencyTreeSnapshot extends LatencyNodeSnapshot {
  destination: string;
  location: string;
  pageComponentName: string;
  complete: boolean;
  totalDurationMs: number;
  appLoadDurationMs: number;
  appLoadFromNativeStart: boolean;
  lostVisibility: boolean;
  isAppLaunch?: boolean;
  benchmarkSessionId: string;
}

type Tracker = Pick<AnalyticsClient, 'track'>;

/**
 * Measures one page: from the app's launch or a navigation until the page and its critical components are
 * interactive. That is one cycle; `reset` begins the next.
 */
export class RootLatencyTracker extends ComponentLatencyTracker {
  readonly context: LatencyRootContext;
  benchmarkSessionId = mintBenchmarkSessionId();
  /**
   * True once the cycle is flushed, even if its events were suppressed.
   */
  hasSentCompleteTransition = false;
  /**
   * Set by abandonTransition, and by the flush for any other reason to stay silent. While it is
   * true, component and query events are dropped; custom events still go out.
   */
  transitionAbandoned = false;
  /**
   * Set by the first reset, not by the first completion, so events sent between the two still
   * carry the launch's times.
   */
  launchEnded = false;
  /** The page was hidden in this cycle, before it was complete. */
  lostVisibility = false;
  awaitingVisibilityRegain = false;
  /**
   * Survives a reset, because a span may have begun in an earlier cycle.
   */
  lastVisibilityLossAt?: number;
  /**
   * Undefined while the cycle is incomplete; the flush settles it.
   */
  isAppLaunch?: boolean;
  /** False from a reset to a ready destination until something loads. */
  loadedSinceReadyReset?: boolean;

  private readonly logger: Logger;
  /**
   * Null once the cycle is flushed, which is how onComplete knows to call a listener at once. A
   * reset makes it a list again.
   */
  private completeListeners: (() => void)[] | null = [];
  private readonly resetListeners = createListeners();
  private stopVisibilityTracking?: () => void;
  /**
   * The viewer left during the launch and nothing has claimed it yet. dispose acts on this.
   */
  private abandonedLaunch = false;
  private abandonClaimPending = false;
  private cachedNativeStartupFields?: AnalyticsProperties;

  constructor(
    context: LatencyRootContext,
    private analytics: Tracker,
    logger: Logger,
  ) {
    super(context.pageComponentName);
    // A copy, so that setLocation doesn't change the caller's object.
    this.context = { ...context };
    this.logger = logger.withCategory('latency-tree');
    // As its own root, the page reaches onNodeCompleted through the same markCompleted as its
    // components.
    this.root = this;
    // Nothing mounts the page's node, and without this its interactive report would stay pending.
    this.hasMounted = true;
    const isHidden = context.visibility?.getIsVisible() === false;
    // A launch that was hidden at some point is marked even if the page is visible by now; only a
    // page that is hidden right now waits to be shown again.
    if (isHidden || context.hasLostVisibilityDuringLaunch?.()) this.seedVisibilityLoss(isHidden);
  }

  override isRoot(): boolean {
    return true;
  }

  setAnalytics(analytics: Tracker): void {
    this.analytics = analytics;
  }

  getLocation(): string {
    return this.context.location;
  }

  setLocation(location: string): void {
    this.context.location = location;
  }

  getCompletedTimestamp(): number | undefined {
    return this.completedTimestamp;
  }

  /** Calls the listener when the cycle is reported, or at once if it has been. Returns an unsubscribe function. */
  onComplete(listener: () => void): () => void {
    if (!this.completeListeners) {
      listener();
      return noop;
    }
    // A fresh wrapper per call keeps registrations apart: the same function added twice is called
    // twice, and an unsubscribe removes only its own entry.
    const entry = () => listener();
    this.completeListeners.push(entry);
    return () => {
      // Stays null after a flush. A flush that has already taken the list still calls the
      // listeners in it.
      this.completeListeners = this.completeListeners?.filter((other) => other !== entry) ?? null;
    };
  }

  /** Calls the listener on a reset, and when the cycle gets another target. Returns an unsubscribe function. */
  onReset(listener: () => void): () => void {
    const subscription = this.resetListeners.add(listener);
    return () => subscription.remove();
  }

  // Cycles

  reset(reason: string, { destinationReady = false }: { destinationReady?: boolean } = {}): void {
    this.debug('reset root latency tracker', { reason });
    // One start for the page and the components it restarts, so their relative times begin at 0.
    const start = clock().now();
    for (const child of this.children) child.resetForNewCycle(start);
    this.startTimestamp = start;
    // Comes before anything of the new cycle can be sent, so its events don't carry the previous
    // session's id.
    this.rotateBenchmarkSession(reason);
    this.completedTimestamp = undefined;
    this.hasReportedInteractive = false;
    this.hasSentInitializing = this.hasSentInteractive = false;
    this.hasSentCompleteTransition = this.transitionAbandoned = false;
    this.isPrePageLoad = true;
    this.isAppLaunch = this.loadedSinceReadyReset = undefined;
    // Listeners still waiting on an unfinished cycle carry over and are called when the next one
    // is flushed.
    this.completeListeners ??= [];
    // Only the first reset ends the launch; later ones must not claim a landing page.
    if (!this.launchEnded) this.endLaunch();
    this.lostVisibility = this.context.visibility?.getIsVisible() === false;
    // Runs once the page's own state is cleared, because completions climb into it. The page
    // itself can't complete from these, as its interactive report was just withdrawn.
    for (const child of [...this.children]) child.recheckCompletion();
    this.resetListeners.notify();
    // Set last, so that components completed by the recheck or by a reset listener don't count as
    // something loading.
    if (destinationReady) this.loadedSinceReadyReset = false;
  }

  /** Makes the running cycle measure another location. */
  retarget(location: string, reason: string): void {
    this.debug('retarget root latency tracker', { reason, location });
    this.setLocation(location);
    // A finished cycle only takes the new location; its times and reports stand.
    if (this.isComplete()) return;
    this.hasReportedInteractive = false;
    // The new target counts as unready, so this cycle is no longer silenced for a destination that
    // was already loaded.
    this.loadedSinceReadyReset = undefined;
    // Criticality is settled for the whole tree first. Rechecking in the same pass could complete
    // a component against a sibling's old flag.
    for (const child of this.children) child.resolveCycleCriticality();
    for (const child of [...this.children]) child.recheckCompletion();
    this.resetListeners.notify();
  }

  /** Drops the running cycle from the reports, because the viewer left what it measures. */
  abandonTransition(reason: string): void {
    // Too late once the cycle is flushed, because its events may be out.
    if (this.transitionAbandoned || this.hasSentCompleteTransition) return;
    this.debug('abandon transition', { reason });
    this.transitionAbandoned = true;
    this.abandonedLaunch = !this.launchEnded;
  }

  private endLaunch(): void {
    this.launchEnded = true;
    // False if the first cycle already claimed the launch when it completed. The landing page is
    // then left alone.
    const tookLaunch = this.context.consumeAppLaunch?.() ?? false;
    this.abandonedLaunch = false;
    if (tookLaunch) this.context.consumeLandingPage?.();
  }

  private rotateBenchmarkSession(reason: string): void {
    this.benchmarkSessionId = mintBenchmarkSessionId();
    this.debug('rotate benchmark session', { reason });
  }

  // Visibility

  startVisibilityTracking(): void {
    // Cancels the claim that a dispose just before this has queued, so a page that remounts keeps
    // its launch.
    this.abandonClaimPending = false;
    // Starting twice keeps the first subscription, and after dispose has cleared the field a new
    // one can be made.
    this.stopVisibilityTracking ??= this.context.visibility?.subscribe((isVisible) => {
      if (isVisible) this.regainVisibility();
      else this.loseVisibility();
    });
  }

  dispose(): void {
    this.stopVisibilityTracking?.();
    this.stopVisibilityTracking = undefined;
    if (!this.abandonedLaunch) return;
    // No later page may claim the launch that the viewer abandoned here. A page that only remounts keeps it.
    this.abandonClaimPending = true;
    // Waits until the running synchronous work is over, which gives a remount in it the chance to
    // clear the flag.
    queueMicrotask(() => {
      if (this.abandonClaimPending) this.spendAbandonedLaunch();
    });
  }

  private spendAbandonedLaunch(): void {
    this.abandonClaimPending = this.abandonedLaunch = false;
    // The result doesn't matter: the call is made only so that the launch is used up.
    this.context.consumeAppLaunch?.();
  }

  private seedVisibilityLoss(isHidden: boolean): void {
    this.lostVisibility = true;
    this.awaitingVisibilityRegain = isHidden;
    // Dated to the page's start, so a span that began at or before it counts as partly unseen and
    // a later one doesn't, unless the page is still hidden.
    this.lastVisibilityLossAt = this.startTimestamp;
  }

  private loseVisibility(): void {
    this.lastVisibilityLossAt = clock().now();
    // Hiding a finished page doesn't mark its cycle, but the time above still marks spans that run
    // across it.
    if (!this.isComplete()) this.lostVisibility = true;
    this.awaitingVisibilityRegain = true;
  }

  private regainVisibility(): void {
    // A source that reports visible without a loss before it must not rotate the session.
    if (!this.awaitingVisibilityRegain) return;
    this.awaitingVisibilityRegain = false;
    this.rotateBenchmarkSession('visibility regained');
    // What a launched page sends after the viewer comes back no longer counts as part of the
    // launch, and isLaunchCycle turns false with it.
    if (this.isComplete()) this.isAppLaunch = false;
  }

  private hasLostVisibilitySince(time: number): boolean {
    // A span is affected while the page is hidden, or if the last loss came at or after its start.
    // With a loss at 1_000_100, a span from 1_000_000 is affected and one from 1_000_150 isn't.
    // Without any loss, negative infinity makes this false for every time.
    return this.awaitingVisibilityRegain || (this.lastVisibilityLossAt ?? Number.NEGATIVE_INFINITY) >= time;
  }

  // Completion

  override childCompleted(child: ComponentLatencyTracker): void {
    // Noted first, because `super` may complete the page, which checks it.
    this.noteLoad(child);
    super.childCompleted(child);
  }

  onNodeCompleted(node: ComponentLatencyTracker): void {
    if (node === this) {
      this.flushAllEvents();
    } else {
      // childCompleted sees only direct children, so deeper components are noted here.
      this.noteLoad(node);
      // Before the flush a completed component waits, because sendTree will send it along with the
      // page.
      if (this.hasSentCompleteTransition) this.sendComponentEvents(node);
    }
  }

  private noteLoad(node: ComponentLatencyTracker): void {
    // Only false turns into true; undefined means that this cycle isn't watched for loads.
    // Non-critical components don't count, as the page doesn't wait for them.
    if (this.loadedSinceReadyReset === false && !node.isEffectivelyNonCritical) {
      this.loadedSinceReadyReset = true;
    }
  }

  private flushAllEvents(): void {
    if (this.hasSentCompleteTransition) return;
    this.hasSentCompleteTransition = true;
    // Taken even when nothing is reported: no later page may count as the launch.
    const isAppLaunch = !this.launchEnded && (this.context.consumeAppLaunch?.() ?? false);
    // The launch has been dealt with here, so dispose has nothing left to claim.
    this.abandonedLaunch = false;
    const { destination } = this.context;
    const suppressed = this.reasonForSilence(isAppLaunch);
    // Keeps the reason in force after the flush, so components that complete later are silent too.
    this.transitionAbandoned = suppressed !== null;
    // Must be set before the tree is sent, since the interactive events and the launch times read
    // it. The launch has just been claimed, so peeking could no longer tell.
    this.isAppLaunch = isAppLaunch && !suppressed;
    if (suppressed) {
      this.debug('complete_transition suppressed', { destination, reason: suppressed });
    } else {
      this.sendTree(this);
      this.sendCompleteTransition();
    }
    const listeners = this.completeListeners ?? [];
    // Emptied before the calls, so a listener that calls onComplete has its new listener run at
    // once instead of joining a list that nobody reads again.
    this.completeListeners = null;
    for (const listener of listeners) {
      // One listener's error must not keep the rest from being called, nor reach the component
      // whose report completed the page.
      try {
        listener();
      } catch (thrown) {
        const error = getErrorMessage(thrown);
        this.logger.log('warn', 'onComplete listener threw', { error });
      }
    }
  }

  private reasonForSilence(isAppLaunch: boolean): string | null {
    if (this.transitionAbandoned) return 'transition_abandoned';
    if (this.loadedSinceReadyReset === false) return 'destination_already_loaded';
    // Only a launch is dropped for being hidden. Other cycles are reported with lost_visibility
    // set.
    return isAppLaunch && this.lostVisibility ? 'launch_lost_visibility' : null;
  }

  private sendTree(node: ComponentLatencyTracker): void {
    // A parent goes out before its children, so the ids they refer to have already been reported.
    this.sendComponentEvents(node);
    for (const child of node.children) this.sendTree(child);
  }

  // Events

  sendComponentEvents(node: ComponentLatencyTracker): void {
    if (this.transitionAbandoned) return;
    this.sendInitializing(node);
    this.sendInteractive(node);
  }

  private sendInitializing(node: ComponentLatencyTracker): void {
    if (node.hasSentInitializing) return;
    // With this flag a component announces itself once per cycle, whether the flush, a late
    // joining or its own completion gets here first.
    node.hasSentInitializing = true;
    const { startTimestamp: start } = node;
    this.trackBenchmark('benchmark_component_initializing', {
      ...this.pageFields(),
      component: node.componentName,
      component_id: String(node.id),
      parent_component_id: node.parent?.id ?? 0,
      is_critical: !node.isEffectivelyNonCritical,
      is_pre_pageload: node.isPrePageLoad,
      lost_visibility: this.lostVisibility,
      ...this.startupFields(),
      relative_start_time: this.timeFromSessionStart(start),
      ...this.startAnchors(start),
    });
    this.debug('benchmark_component_initializing', {
      component: node.componentName,
      componentId: node.id,
      timeFromAppInitMs: this.timeFromAppInit(start),
    });
  }

  private sendInteractive(node: ComponentLatencyTracker): void {
    // An incomplete component sends only its initializing event for now; onNodeCompleted brings it
    // back here when it completes.
    if (node.hasSentInteractive || !node.isComplete()) return;
    node.hasSentInteractive = true;
    const { startTimestamp: start } = node;
    const duration = node.getDurationMs();
    this.trackBenchmark('benchmark_component_interactive', {
      ...this.pageFields(),
      component: node.componentName,
      component_id: String(node.id),
      parent_component_id: node.parent?.id ?? 0,
      parent_component: node.parent?.componentName ?? '',
      duration,
      time_from_initializing: duration / 1000,
      is_critical: !node.isEffectivelyNonCritical,
      is_pre_pageload: node.isPrePageLoad,
      lost_visibility: this.lostVisibility,
      is_app_launch: this.isAppLaunch ?? false,
      ...this.startupFields(),
      relative_start_time: this.timeFromSessionStart(start),
      ...this.startAnchors(start),
    });
    this.debug('benchmark_component_interactive', {
      component: node.componentName,
      componentId: node.id,
      durationMs: duration,
      timeFromAppInitMs: this.timeFromAppInit(start + duration),
    });
  }

  private sendCompleteTransition(): void {
    // markCompleted has set the completion time before a flush starts, so the transition ends at
    // the same instant as the page.
    const end = this.completedTimestamp ?? clock().now();
    const { destination } = this.context;
    const { lostVisibility, isAppLaunch = false } = this;
    this.trackBenchmark('benchmark_complete_transition', {
      ...this.pageFields(),
      time_from_fetch: timeFromFetch(end),
      ...this.anchorFields('', end),
      time_from_benchmark_session_start: this.timeFromSessionStart(end),
      benchmark_session_start_time: this.startTimestamp,
      lost_visibility: lostVisibility,
      is_app_launch: isAppLaunch,
      ...this.startupFields(),
    });
    this.debug('complete_transition', {
      destination,
      timeFromFetchMs: timeFromFetch(end),
      timeFromAppInitMs: this.timeFromAppInit(end),
      lostVisibility,
      isAppLaunch,
    });
  }

  /** Reports a span that a feature measured itself. Accepted at any time. */
  reportCustomEvent(event: LatencyCustomEvent): void {
    const { key, group, label, startTimestamp: start, endTimestamp: end = clock().now(), benchmark } = event;
    // Peeked, not consumed, so a span reported during loading can't take the launch away from the
    // page.
    const { startupType, isFromDeeplink, peekAppLaunch } = this.context;
    // A span that ends before it starts is reported as 0: from 1_000_000 to 999_000 doesn't become
    // -1_000.
    const duration = Math.max(0, Math.round(end - start));
    this.trackBenchmark('benchmark_custom_event', {
      key,
      group,
      label,
      ...this.pageFields(),
      duration,
      start_time: start,
      ...(benchmark !== undefined && { benchmark }),
      is_app_launch: !this.launchEnded && (peekAppLaunch?.() ?? false),
      lost_visibility: this.hasLostVisibilitySince(start),
      ...this.startupFields(),
      ...(startupType && { is_cold_start: startupType === 'cold' }),
      ...(isFromDeeplink !== undefined && { is_deeplink: isFromDeeplink }),
      ...this.startAnchors(start),
    });
    this.debug('benchmark_custom_event', {
      key,
      durationMs: duration,
      timeFromAppInitMs: this.timeFromAppInit(end),
    });
  }

  /** Reports a query of the page's load. Queries that end after the page is complete are left out. */
  reportApiQuery(metric: ApiQueryMetric): void {
    // Past this check the page is still loading, which is why is_pre_pageload below is a constant.
    if (this.isComplete() || this.transitionAbandoned) return;
    const { operationName, executionTime, requestTime, cached, correlationId, startTime } = metric;
    this.trackBenchmark('benchmark_api_query', {
      query_name: operationName,
      execution_time: executionTime,
      request_time: requestTime,
      cached,
      correlation_id: correlationId,
      relative_start_time: this.timeFromSessionStart(startTime),
      is_pre_pageload: true,
      ...this.pageFields(),
      ...this.startAnchors(startTime),
    });
    this.debug('benchmark_api_query', {
      query: operationName,
      executionMs: executionTime,
      requestMs: requestTime,
    });
  }

  private trackBenchmark(event: string, properties: AnalyticsProperties): void {
    // The id is spread in last, so no property of an event can replace it.
    this.analytics.track(event, { ...properties, benchmark_session_id: this.benchmarkSessionId });
  }

  private pageFields(): AnalyticsProperties {
    const { destination, pageComponentName } = this.context;
    return { destination, page_component_name: pageComponentName };
  }

  private startupFields(): AnalyticsProperties {
    const { startupType, nativeStartup = {} } = this.context;
    const { osBootTime, iosPrewarmed, iosPrewarmedDuration } = nativeStartup;
    // Built on the first event and reused across cycles, so later changes to nativeStartup have no
    // effect. Comparing with undefined keeps a prewarm flag of false and a duration of 0 in the
    // events.
    this.cachedNativeStartupFields ??= {
      ...(osBootTime !== undefined && { os_boottime: osBootTime }),
      ...(iosPrewarmed !== undefined && { ios_prewarmed: iosPrewarmed }),
      ...(iosPrewarmedDuration !== undefined && { ios_prewarmed_duration: iosPrewarmedDuration }),
    };
    return { ...(startupType && { startup_type: startupType }), ...this.cachedNativeStartupFields };
  }

  // Times

  private isLaunchCycle(): boolean {
    // Until the flush settles isAppLaunch, the host is asked whether the launch is still
    // unclaimed. After the first reset the answer is no without asking.
    return !this.launchEnded && (this.isAppLaunch ?? this.context.peekAppLaunch?.() ?? false);
  }

  private timeFromSessionStart(time: number): number {
    // Negative for a time before the cycle began, such as a query that was started ahead of the
    // page.
    return Math.round(time - this.startTimestamp);
  }

  private timeFromAppInit(time: number): number | undefined {
    const { appInitStartTime } = this.context;
    return appInitStartTime === undefined ? undefined : Math.round(time - appInitStartTime);
  }

  private startAnchors(time: number): AnalyticsProperties {
    return {
      start_time_from_fetch: timeFromFetch(time),
      ...this.anchorFields('start_', time),
      start_time_from_benchmark_session_start: this.timeFromSessionStart(time),
      benchmark_session_start_time: this.startTimestamp,
    };
  }

  private anchorFields(form: 'start_' | '', time: number): AnalyticsProperties {
    // Outside a launch the distance to the app's start means nothing, so the key is there without
    // a value and the other launch fields are left out.
    if (!this.isLaunchCycle()) return { [`${form}time_from_app_init`]: undefined };
    const { appInitStartTime } = this.context;
    // Read anew for each event, because the runtime may become ready between two of them. Until
    // then the splash fields are left out.
    const splashDismissed = getRuntimeReadyTime();
    return {
      [`${form}time_from_app_init`]: this.timeFromAppInit(time),
      ...(appInitStartTime !== undefined && { host_app_init_time: appInitStartTime }),
      ...(splashDismissed !== undefined && {
        [`${form}time_from_splash_dismissed`]: Math.round(time - splashDismissed),
        splash_dismissed_time: splashDismissed,
      }),
    };
  }

  getSnapshot(): LatencyTreeSnapshot {
    const { destination, location, pageComponentName, appInitStartTime } = this.context;
    return {
      ...this.snapshotNode(this.startTimestamp),
      destination,
      location,
      pageComponentName,
      complete: this.isComplete(),
      totalDurationMs: this.getDurationMs(),
      appLoadDurationMs: this.getAppLoadDurationMs(),
      appLoadFromNativeStart: appInitStartTime !== undefined,
      lostVisibility: this.lostVisibility,
      isAppLaunch: this.isAppLaunch,
      benchmarkSessionId: this.benchmarkSessionId,
    };
  }

  /** The viewer's wait: a launch counts from the host's start, any other cycle from its own. */
  private getAppLoadDurationMs(): number {
    const { completedTimestamp } = this;
    // With a host start of 999_000, a page start of 1_000_000 and completion at 1_000_500, a
    // launch gives 1_500 where the cycle's own duration is 500. After the next reset launchEnded
    // rules the longer figure out.
    if (completedTimestamp === undefined || !this.isLaunchCycle()) return this.getDurationMs();
    return this.timeFromAppInit(completedTimestamp) ?? this.getDurationMs();
  }

  private debug(message: string, data: object): void {
    this.logger.log('debug', message, data);
  }
}

const timeFromFetch = (time: number): number => Math.round(time - BUNDLE_EVAL_START);
