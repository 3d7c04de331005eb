import { useEffect } from 'react';
import type { NewCallout } from '#app/callouts';
import { useHighlightStack } from '#app/community/highlights';
import { useViewIds } from '#app/community/kernel';
import { type HostEventSource, SIMULATED_CALLOUT_TYPES, subscribeSimulateTopChatCallout } from '#app/host';
import { type SimulatorProps, showHighlight, useKnownName, useSimulator } from '../core';
import { CALLOUT_FIXTURES } from './fixtures-by-type';
import { registerCalloutSimulator } from './registry';

interface CalloutSimulatorProps extends SimulatorProps {
  pushCallout(callout: NewCallout): void;
  /** The source of the requests. Default: the host. */
  emitter?: HostEventSource;
}

/** Shows the callout or highlight that the host's developer menu, or a script, names. */
export function DebugCalloutSimulator(props: CalloutSimulatorProps): null {
  const { channelLogin = '', pushCallout, emitter } = props;
  const stack = useHighlightStack();
  const nextViewId = useViewIds();
  const isKnown = useKnownName('callout type', SIMULATED_CALLOUT_TYPES);

  const simulator = useSimulator(registerCalloutSimulator, props.channelID, (type, simulation) => {
    if (!isKnown(type)) return false;
    const fixture = CALLOUT_FIXTURES[type]({
      channelID: simulation.channelID,
      channelLogin,
      viewKey: nextViewId('debug-callout-view'),
    });
    if ('callout' in fixture) pushCallout(fixture.callout);
    else showHighlight(stack, fixture.highlight, simulation);
    return true;
  });

  useEffect(() => {
    const subscription = subscribeSimulateTopChatCallout(
      ({ calloutType }) => simulator.request(calloutType),
      emitter,
    );
    return () => {
      subscription.remove();
      simulator.cancelPending();
    };
  }, [simulator, emitter]);
  return null;
}
