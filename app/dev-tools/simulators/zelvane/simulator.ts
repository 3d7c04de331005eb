import { useEffect, useRef } from 'react';
import { type HostEventSource, SIMULATED_ZELVANE_SCENARIOS, subscribeSimulateZelvane } from '#app/host';
import { DEBUG_TOOLS_ENABLED } from '#app/platform';
import { publishDebugPubsubMessage, zelvane } from '#app/pubsub';
import { useKnownName, useSimulator } from '../core';
import { registerZelvaneSimulator } from './registry';
import { buildSimulatedZelvaneSteps } from './scenarios';
import { stampSimulatedSequence } from './sequence';

interface ZelvaneSimulatorProps {
  channelID?: string;
  /** The source of the requests. Default: the host. */
  emitter?: HostEventSource;
}

/** Plays a scenario on the channel's Zelvane topic, so that every subscriber handles it like the service's messages. */
export function DebugZelvaneSimulator({ channelID, emitter }: ZelvaneSimulatorProps): null {
  const sequence = useRef(0);
  const isKnown = useKnownName('Zelvane scenario', SIMULATED_ZELVANE_SCENARIOS);
  // A release build's push client takes no injected messages, so a scenario would reach nobody.
  const reachableChannelID = DEBUG_TOOLS_ENABLED ? channelID : undefined;

  const simulator = useSimulator(registerZelvaneSimulator, reachableChannelID, (event, simulation) => {
    const { topic } = zelvane(simulation.channelID);
    if (!topic || !isKnown(event)) return false;
    let dueMs = 0;
    for (const { delayMs, message } of buildSimulatedZelvaneSteps(event, simulation.channelID)) {
      dueMs += delayMs;
      simulation.schedule(dueMs, () =>
        publishDebugPubsubMessage(topic, stampSimulatedSequence(message, ++sequence.current)),
      );
    }
    return true;
  });

  useEffect(() => {
    const subscription = subscribeSimulateZelvane(({ event }) => simulator.request(event), emitter);
    return () => subscription.remove();
  }, [simulator, emitter]);
  return null;
}
