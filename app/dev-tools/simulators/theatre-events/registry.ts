/*
 * Holds the one controller that both theatre event simulators register with and that requests go
 * through. The kind given at registration keeps the two surfaces apart.
 */
import { createSimulatorController } from '../core';
import { withSharedId } from '../fixtures';

export const HIGHLIGHT_KIND = 'community-highlight';
export const EVENTS_BAR_KIND = 'events-bar';

const controller = createSimulatorController<string>();

export const registerTheatreEventSimulator = controller.register;
/**
 * The request has to run inside the callback, since withSharedId covers only what happens during
 * that call.
 */
export const requestSimulatedTheatreEvent = (type: string) => withSharedId(() => controller.request(type));
export const getTheatreEventSimulatorSnapshot = controller.getSnapshot;
export const theatreEventSimulatorController = {
  getSnapshot: getTheatreEventSimulatorSnapshot,
  subscribe: controller.subscribe,
};
export const __resetTheatreEventSimulatorForTest = controller.__resetForTest;
