/*
 * Keeps a tree of timed components and works out when a node is complete. A node's clock starts at
 * construction; registerDirectChild gives it a parent, and setRoot passes the page's root down the
 * subtree. Reports, registrations, removals and rechecks all end in checkChildCompleted, and
 * markCompleted carries a completion first to the parent, then to the root. For a new cycle the
 * root calls resetForNewCycle, which clears what is no longer ready, and afterwards
 * recheckCompletion, which completes what already can be.
 */
import { clock } from '#app/platform';
import type { RootLatencyTracker } from './root-tracker';

export interface LatencyCycleState {
  nonCritical: boolean;
  /** False withdraws the interactive report of the cycle before. */
  ready?: boolean;
}

export interface LatencyNodeSnapshot {
  id: number;
  componentName: string;
  isCritical: boolean;
  startMs: number;
  completedMs?: number;
  durationMs: number;
  relativeStartMs: number;
  hasReportedInteractive: boolean;
  children: LatencyNodeSnapshot[];
}

/**
 * One measured component of a page. It is complete once it has reported interactive and all its critical children
 * are complete; completion climbs to the page's root within the call that brought it about.
 */
export class ComponentLatencyTracker {
  private static lastId = 0;

  /**
   * Ids start at 1 and run on across trees, which leaves 0 free to mean "no parent" in the events.
   */
  readonly id = ++ComponentLatencyTracker.lastId;
  isNonCritical: boolean;
  startTimestamp = clock().now();
  completedTimestamp?: number;
  readonly children: ComponentLatencyTracker[] = [];
  parent?: ComponentLatencyTracker;
  root?: RootLatencyTracker;
  readCycleState?: () => LatencyCycleState;
  hasReportedInteractive = false;
  pendingReportInteractive = false;
  hasMounted = false;
  hasSentInitializing = false;
  hasSentInteractive = false;
  isPrePageLoad = true;

  constructor(
    readonly componentName: string,
    { isNonCritical = false }: { isNonCritical?: boolean } = {},
  ) {
    this.isNonCritical = isNonCritical;
  }

  /**
   * A critical component under a non-critical one counts as non-critical. hasPendingChild needs
   * only a child's own flag, because it looks at one level.
   */
  get isEffectivelyNonCritical(): boolean {
    return this.isNonCritical || (this.parent?.isEffectivelyNonCritical ?? false);
  }

  isRoot(): boolean {
    return false;
  }

  isComplete(): boolean {
    return this.completedTimestamp !== undefined;
  }

  getDurationMs(): number {
    return this.completedTimestamp === undefined
      ? 0
      : Math.round(this.completedTimestamp - this.startTimestamp);
  }

  setCycleState(reader: () => LatencyCycleState): void {
    this.readCycleState = reader;
  }

  registerDirectChild(child: ComponentLatencyTracker): void {
    child.parent = this;
    // The reader's answer replaces the flag from the constructor, and must do so before the check
    // below asks whether this child is pending.
    child.isNonCritical = child.readCycleState?.().nonCritical ?? child.isNonCritical;
    this.children.push(child);
    // Without a root yet, the subtree waits for the setRoot call that later comes down through
    // this node.
    if (this.root) child.setRoot(this.root);
    this.checkChildCompleted();
  }

  unregister(): void {
    const siblings = this.parent?.children ?? [];
    const at = siblings.indexOf(this);
    if (at >= 0) siblings.splice(at, 1);
    // The child that just left may have been the last one its parent was waiting for.
    this.parent?.checkChildCompleted();
  }

  setHasMounted(): void {
    this.hasMounted = true;
    if (!this.pendingReportInteractive) return;
    this.pendingReportInteractive = false;
    this.reportInteractive();
  }

  reportInteractive(): void {
    if (!this.hasMounted) {
      // A report before mounting is kept and replayed by setHasMounted, so a component can't
      // complete before it is mounted.
      this.pendingReportInteractive = true;
      return;
    }
    this.hasReportedInteractive = true;
    this.checkChildCompleted();
  }

  /** Children mount before their parents, so a whole subtree may find its root at once. */
  setRoot(root: RootLatencyTracker): void {
    if (this.root) return;
    this.root = root;
    this.isPrePageLoad = !root.isComplete();
    // A node built before the page counts from the page's start: built at 1_000_000 under a root
    // started at 1_000_050, it starts at 1_000_050. A complete node keeps its start, so its
    // duration doesn't change.
    if (!this.isComplete()) this.startTimestamp = Math.max(this.startTimestamp, root.startTimestamp);
    for (const child of this.children) child.setRoot(root);
    // The page's own flush is over, so a node that joins now has to send its events itself.
    if (root.isComplete()) root.sendComponentEvents(this);
  }

  checkChildCompleted(): void {
    if (this.hasReportedInteractive && !this.hasPendingChild()) this.markCompleted();
  }

  markCompleted(): void {
    if (this.isComplete()) return;
    // Set before climbing, because the parent's hasPendingChild reads it in the same call.
    this.completedTimestamp = clock().now();
    this.parent?.childCompleted(this);
    this.root?.onNodeCompleted(this);
  }

  childCompleted(_child: ComponentLatencyTracker): void {
    this.checkChildCompleted();
  }

  /** Components that are still complete keep their times and aren't reported in the new cycle. */
  resetForNewCycle(start: number): void {
    // Children go first, since whether this node stays complete depends on their new state.
    for (const child of this.children) child.resetForNewCycle(start);
    const state = this.readCycleState?.();
    if (state) this.isNonCritical = state.nonCritical;
    if (state?.ready === false) this.hasReportedInteractive = this.pendingReportInteractive = false;
    const staysComplete = this.isComplete() && this.hasReportedInteractive && !this.hasPendingChild();
    // Marking both events as sent is what keeps a component that stays complete out of the new
    // cycle's reports.
    this.hasSentInitializing = this.hasSentInteractive = staysComplete;
    this.isPrePageLoad = true;
    if (staysComplete) return;
    this.startTimestamp = start;
    this.completedTimestamp = undefined;
  }

  resolveCycleCriticality(): void {
    for (const child of this.children) child.resolveCycleCriticality();
    this.isNonCritical = this.readCycleState?.().nonCritical ?? this.isNonCritical;
    // A child that just became critical and isn't complete reopens this node. Its start stays, so
    // the time already spent still counts.
    if (this.hasPendingChild()) this.completedTimestamp = undefined;
  }

  recheckCompletion(): void {
    // Iterates over a copy, because a completion can run listeners that unregister children.
    for (const child of [...this.children]) child.recheckCompletion();
    this.checkChildCompleted();
  }

  snapshotNode(rootStart: number): LatencyNodeSnapshot {
    return {
      id: this.id,
      componentName: this.componentName,
      isCritical: !this.isEffectivelyNonCritical,
      startMs: this.startTimestamp,
      completedMs: this.completedTimestamp,
      durationMs: this.getDurationMs(),
      relativeStartMs: Math.round(this.startTimestamp - rootStart),
      hasReportedInteractive: this.hasReportedInteractive,
      children: this.children.map((child) => child.snapshotNode(rootStart)),
    };
  }

  private hasPendingChild(): boolean {
    // With no children this is false, so a leaf completes on its own report.
    return this.children.some((child) => !child.isNonCritical && !child.isComplete());
  }
}
