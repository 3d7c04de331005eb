import { useMemo } from 'react';
import {
  type Controller,
  createListeners,
  joinSubscriptions,
  type Subscription,
  useControllerState,
} from '#app/platform';
import { type BoundHostModule, bindHostModule } from './binding';
import { HOST_EVENTS } from './events';
import type { ScreenOrientation } from './payloads';
import type { HostEventSource, HostModule } from './registry';

export type LandscapeCutoutSide = 'none' | 'left' | 'right';

export interface ScreenRotation {
  getOrientation(): ScreenOrientation;
  /** The side of the display cutout in landscape. */
  getLandscapeCutoutSide(): LandscapeCutoutSide;
  isLocked(): boolean;
  /**
   * Turns to the other orientation, as the theatre's full-screen button does, however the phone is held. Follow the phone again once
   * the viewer has turned it that way, or left the theatre: the app doesn't call `unlock` for that.
   */
  toggle(): Promise<void>;
  lock(orientation: ScreenOrientation): Promise<void>;
  unlock(): Promise<void>;
  subscribe(listener: (orientation: ScreenOrientation) => void): Subscription;
}

export type ScreenRotationController = BoundHostModule<ScreenRotation>;

export type ScreenRotationCall =
  { kind: 'toggle' } | { kind: 'lock'; orientation: ScreenOrientation } | { kind: 'unlock' };

/** An in-memory rotation module that logs its calls. */
export function createScreenRotationStub(initial: ScreenOrientation = 'portrait') {
  let orientation = initial;
  let isLocked = false;
  const calls: ScreenRotationCall[] = [];
  const listeners = createListeners<[ScreenOrientation]>();

  function turn(next: ScreenOrientation): void {
    orientation = next;
    listeners.notify(next);
  }

  return {
    calls,
    getOrientation: () => orientation,
    getLandscapeCutoutSide: () => 'none',
    isLocked: () => isLocked,
    async toggle() {
      calls.push({ kind: 'toggle' });
      turn(orientation === 'portrait' ? 'landscape' : 'portrait');
    },
    async lock(next) {
      calls.push({ kind: 'lock', orientation: next });
      isLocked = true;
      turn(next);
    },
    async unlock() {
      calls.push({ kind: 'unlock' });
      isLocked = false;
    },
    subscribe: listeners.add,
  } satisfies ScreenRotation & { calls: ScreenRotationCall[] };
}

/** The rotation of the app's window. */
const bind = (given?: { module: object; events?: HostEventSource }): ScreenRotationController =>
  bindHostModule<ScreenRotation>(
    {
      name: 'VexoraScreenOrientation',
      methods: {
        getOrientation: 'string',
        getLandscapeCutoutSide: 'string',
        isLocked: 'boolean',
        toggle: 'promise',
        lock: 'promise',
        unlock: 'promise',
      },
      subscription: { method: 'subscribe', event: HOST_EVENTS.orientationChanged, key: 'orientation' },
      substitute: createScreenRotationStub(),
    },
    given,
  );

/** Controls screen rotation through the host's module, or through the one given. */
export const createScreenRotationController = (module?: Partial<ScreenRotation>): ScreenRotationController =>
  bind(module && { module });

/** Adapts a module that reports rotations as events of the given source. */
export const createScreenRotationAdapter = (
  module: HostModule,
  events: HostEventSource,
): ScreenRotationController => bind({ module, events });

export const screenRotation = createScreenRotationController();

interface RotationState {
  orientation: ScreenOrientation;
  isLocked: boolean;
}

const isSameState = (a: RotationState, b: RotationState) =>
  a.orientation === b.orientation && a.isLocked === b.isLocked;

export function useScreenRotation(controller: ScreenRotationController = screenRotation) {
  const { followed, read, ...operations } = useMemo(() => {
    const ownChanges = createListeners();
    const followed: Controller = {
      subscribe: (listener) => joinSubscriptions(controller.subscribe(listener), ownChanges.add(listener)),
    };
    // The host sends no event when only the lock changes.
    const thenRead =
      <Values extends unknown[]>(operation: (...values: Values) => Promise<void>) =>
      async (...values: Values) => {
        await operation(...values);
        ownChanges.notify();
      };
    return {
      followed,
      read: (): RotationState => ({
        orientation: controller.getOrientation(),
        isLocked: controller.isLocked(),
      }),
      toggle: thenRead(controller.toggle),
      lock: thenRead(controller.lock),
      unlock: thenRead(controller.unlock),
    };
  }, [controller]);
  const state = useControllerState(followed, read, isSameState);
  return { ...state, isStub: controller.isStub, ...operations };
}

export const useLandscapeCutoutSide = (
  controller: ScreenRotationController = screenRotation,
): LandscapeCutoutSide => useControllerState(controller, controller.getLandscapeCutoutSide);
