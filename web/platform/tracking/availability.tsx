/*
 * Builds a pair of components for one feature that record, when they mount, whether the feature is
 * available. The wrapper for the working feature holds its children in an error boundary: a child
 * that throws is replaced by nothing, logged, and recorded as unavailable with a fixed reason. The
 * other wrapper records the reason it is given and shows its children as a fallback, with no
 * boundary around them.
 */
import { Component, type ReactNode, useEffect } from 'react';
import { pageLogger, pageTracking } from '../core';

const CATEGORY_LABELS = {
  broadcast: 'Ability to broadcast and watch broadcasts',
  community: 'Ability to create and interact with a community',
  discover: 'Ability to discover content',
  monetization: 'Ability to make a living streaming',
  identity: 'Ability to login and signup',
  moderate: 'Ability to moderate a community',
  test: 'TEST CATEGORY',
};

interface Feature {
  name: string;
  feature: string;
  category: keyof typeof CATEGORY_LABELS;
}

interface BoundaryProps {
  name: string;
  onError(): void;
  children: ReactNode;
}

/** Renders nothing in place of children that threw. */
class AvailabilityBoundary extends Component<BoundaryProps, { hasFailed: boolean }> {
  /**
   * Nothing sets this back to false, so a failed boundary stays empty until it is mounted anew.
   */
  override state = { hasFailed: false };

  /**
   * React calls this while rendering, so it may only compute state; the logging and the report
   * wait for `componentDidCatch`, which runs after the commit.
   */
  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error): void {
    pageLogger.errorAndReport(error, 'Uncaught render error', { boundary: this.props.name });
    this.props.onError();
  }

  override render(): ReactNode {
    return this.state.hasFailed ? null : this.props.children;
  }
}

/** Two wrappers that report whether a feature reached the viewer. */
export function createAvailabilityComponents({ name, feature, category }: Feature) {
  const report = (is_available: boolean, reason?: string) =>
    pageTracking.trackAvailability({
      name,
      category: CATEGORY_LABELS[category],
      feature,
      reason,
      is_available,
    });

  function Report({ isAvailable, reason }: { isAvailable: boolean; reason?: string }) {
    // The dependencies are the reported values, so a rerender with other children sends nothing.
    useEffect(() => report(isAvailable, reason), [isAvailable, reason]);
    return null;
  }

  // A child that throws in a later render leaves two records: true from the mount, then false from
  // the boundary.
  function Available({ children }: { children?: ReactNode }) {
    return (
      <AvailabilityBoundary
        name={`${name}_Available`}
        onError={() => report(false, 'uncaught render lifecycle error')}
      >
        {/* Inside the boundary: a feature that fails in its first render was never available. */}
        <Report isAvailable />
        {children}
      </AvailabilityBoundary>
    );
  }
  Available.displayName = 'Available';

  function Unavailable({ children, reason }: { children?: ReactNode; reason: string }) {
    return (
      <>
        <Report isAvailable={false} reason={reason} />
        {children}
      </>
    );
  }
  Unavailable.displayName = 'Unavailable';

  return { Available, Unavailable };
}
