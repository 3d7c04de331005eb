/*
 * Creates the registry that links Zelvane requests to the mounted simulator, and exposes its
 * functions under Zelvane names, with the registered channel's ID as the controller's snapshot.
 */
import { createSingleSimulatorRegistry } from '../core';

const registry = createSingleSimulatorRegistry('zelvane');

export const {
  register: registerZelvaneSimulator,
  request: requestSimulatedZelvane,
  getChannelID: getZelvaneSimulatorChannelID,
  __resetForTest: __resetZelvaneSimulatorForTest,
} = registry;

export const zelvaneSimulatorController = {
  getSnapshot: getZelvaneSimulatorChannelID,
  subscribe: registry.subscribe,
};
