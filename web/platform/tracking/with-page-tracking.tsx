import { type ComponentType, useEffect, useState } from 'react';
import { NavigationType } from 'react-router';
import { type AnalyticsProperties, isRecord, useLatestRef } from '#app/platform';
import { displayNameOf } from '../context';
import { pageCore, pageLogger, pageTracking } from '../core';
import { REFERENCE_FIELDS, stripReferenceTracking } from './reference-tracking';
import { type LatencyOptions, type LatencyProps, withLatencyTracking } from './with-latency-tracking';
import { type RouterProps, withRouter } from './with-router';

export type PageProps = RouterProps & LatencyProps;

interface PageTrackingOptions<Props> extends LatencyOptions {
  /** The page's tracking name. A function is called once, with the initial props. */
  location: string | ((props: Props) => string);
  pageviewProperties?: AnalyticsProperties | ((props: Props) => AnalyticsProperties);
  /** While this returns true, the page view waits. */
  skipPageviewTracking?(props: Props): boolean;
}

const logger = pageLogger.withCategory('withPageTracking');

/** A link inside the pages passes its reference fields in the location's state. */
function referenceFieldsOf(state: unknown): AnalyticsProperties {
  if (!isRecord(state)) return {};
  const given = REFERENCE_FIELDS.filter((field) => state[field] !== undefined);
  return Object.fromEntries(given.map((field) => [field, state[field]]));
}

/** Wraps a routed page: one page view after mount and after each push or pop, none after a replace. */
export function withPageTracking<Own extends object = object>(
  latencyName: string,
  options: PageTrackingOptions<Own & PageProps>,
) {
  const { pageviewProperties, skipPageviewTracking } = options;
  return (Page: ComponentType<Own & PageProps>): ComponentType<Own> => {
    function PageviewTracker(props: Own & PageProps) {
      const latestProps = useLatestRef(props);
      const [view] = useState(() => {
        const location = typeof options.location === 'function' ? options.location(props) : options.location;
        // Before the page renders, so that a crash in its first render is reported under its name.
        pageCore.sentry.setTracingTransactionName(location);
        props.latencyTracking.setLocation(location);
        return { location, isTracked: false, referenceTracking: {} as AnalyticsProperties };
      });

      useEffect(() => {
        const { location, navigate, subscribe } = latestProps.current;
        const { pathname, hash, state } = location;
        const { search, referenceTracking } = stripReferenceTracking(
          location.search,
          pageTracking.firstPageviewSent,
        );
        if (search !== location.search) {
          logger.debug('Replacing history with stripped tt params');
          navigate({ pathname, search, hash }, { replace: true, state });
        }
        view.referenceTracking = referenceTracking;
        return subscribe(({ action }) => {
          if (action === NavigationType.Replace) return;
          view.isTracked = false;
          view.referenceTracking = {};
        });
      }, [view, latestProps]);

      useEffect(() => {
        if (view.isTracked || skipPageviewTracking?.(props)) return;
        view.isTracked = true;
        pageTracking.trackPageview({
          ...view.referenceTracking,
          ...(typeof pageviewProperties === 'function' ? pageviewProperties(props) : pageviewProperties),
          ...referenceFieldsOf(props.location.state),
          location: view.location,
        });
      });

      return <Page {...props} />;
    }
    PageviewTracker.displayName = `withPageTracking(${displayNameOf(Page)})`;

    // The compiler can't subtract the added props from a generic type.
    const Routed = withRouter(PageviewTracker) as ComponentType<Own & LatencyProps>;
    return withLatencyTracking(latencyName, options, Routed) as ComponentType<Own>;
  };
}
