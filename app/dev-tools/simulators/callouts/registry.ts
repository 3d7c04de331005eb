import { createSingleSimulatorRegistry } from '../core';

export const {
  register: registerCalloutSimulator,
  request: requestSimulatedCallout,
  getChannelID: getCalloutSimulatorChannelID,
  __resetForTest: __resetCalloutSimulatorForTest,
} = createSingleSimulatorRegistry('callout');
