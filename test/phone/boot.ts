import { createLibraryModules, networkState, type StoredOptions } from './modules/libraries';
import { createNetwork } from './modules/network';
import { createReactNativeModules } from './modules/react-native';
import { createWorkletModules } from './modules/worklets';
import { createAppTimers } from './runtime/app-timers';
import { bundleOf } from './runtime/bundle';
import {
  type Device,
  type NativeModules,
  type ScreenOptions,
  turn,
  windowOf,
  withNoOps,
} from './runtime/device';
import { asNative, createEngine, imitateHermes, onRejection } from './runtime/engine';
import { createEventLoop, timerGlobals } from './runtime/event-loop';
import { createFaults } from './runtime/faults';
import { recordModules } from './runtime/modules';
import { createViewBehaviours, reportInsets } from './views/behaviours';
import { createViewChecks } from './views/checks';
import { createFabric } from './views/fabric';
import { hostViewBehaviour, hostViewGlobals } from './views/host-views';
import { createKeyboard } from './views/keyboard';
import { createScreen } from './views/screen';
import { createWindows } from './views/windows';

export interface PhoneOptions extends StoredOptions, ScreenOptions {
  platform?: Device['platform'];
  /** Makes an iPhone an iPad, whose window has buttons of this height in its upper corner. */
  windowButtons?: number;
  hasHardwareKeyboard?: boolean;
  locale?: string;
  /** Whether the layout is mirrored. By default it follows the locale. */
  isRightToLeft?: boolean;
  /** What the app says for an English text, if the test is written for an English phone. */
  translationsOf?(english: string): readonly string[];
  /** "index" is the app. "stage" renders the specimens of `test/stage/`, and is built for Android only. */
  bundle?: 'index' | 'stage';
  /** The host's own modules, with exactly the methods given. By default it has none. */
  hostModules?: NativeModules;
  /** False for a host that registers its views without a configuration. */
  configuresViews?: boolean;
}

const RIGHT_TO_LEFT = /^(ar|fa|he|ur)\b/;
const LOG_LEVELS: Record<number, string> = { 2: 'warning', 3: 'error' };

/** Evaluates a release bundle on a simulated native side, with the stand-in at `origin` as its network. */
export function boot(origin: string, options: PhoneOptions) {
  const { platform = 'android', locale = 'en-US', configuresViews = true } = options;
  const bundle = bundleOf(platform, options.bundle);
  const engine = createEngine();
  const faults = createFaults(bundle);
  const loop = createEventLoop(faults);
  const timers = createAppTimers(loop);
  const callableModules = new Map<string, () => Record<string, (...args: unknown[]) => unknown>>();
  /** Calls a module that the bundle has registered for the native side. */
  const call = (module: string, method: string, ...args: unknown[]) =>
    callableModules
      .get(module)?.()
      [method]?.(...engine.adopt(args));
  const device: Device = {
    platform,
    locale,
    isRightToLeft: options.isRightToLeft ?? RIGHT_TO_LEFT.test(locale),
    ...windowOf(options),
    windowButtons: options.windowButtons ?? 0,
    hasHardwareKeyboard: options.hasHardwareKeyboard ?? false,
    keyboardHeight: 0,
    hasWindowFocus: true,
    engine,
    loop,
    faults,
    statusBarStyle: 'default',
    isStatusBarHidden: false,
    gestures: new Map(),
    announced: [],
    emit: (event, payload) => loop.run(() => call('RCTDeviceEventEmitter', 'emit', event, payload)),
  };

  const network = createNetwork(device, { origin, allowsRelativeUrls: options.bundle === 'stage' });
  const checks = createViewChecks(device, network.route);
  const screen = createScreen(device, [...createViewBehaviours(device), hostViewBehaviour, checks]);
  const keyboard = createKeyboard(device, screen);
  const { uiManager, dom } = createFabric(device, screen);
  const linked: NativeModules = {
    NativeDOMCxx: dom,
    ...createReactNativeModules(device, screen, createWindows(device, screen), network.sizeOfImage),
    ...network.modules,
    ...createWorkletModules(device, screen),
    ...createLibraryModules(device, options),
  };

  imitateHermes(engine, platform, locale);
  engine.define({
    ...timerGlobals(timers),
    ...hostViewGlobals(configuresViews),
    RN$Bridgeless: true,
    RN$registerCallableModule: callableModules.set.bind(callableModules),
    nativeFabricUIManager: asNative(uiManager),
    nativeModuleProxy: {
      ...Object.fromEntries(
        Object.entries(linked).map(([name, module]) => [name, withNoOps(asNative(module))]),
      ),
      ...options.hostModules,
    },
    nativeLoggingHook(text: string, level: number) {
      if (LOG_LEVELS[level]) faults.add(LOG_LEVELS[level], text);
    },
  });

  const modules = recordModules(engine, bundle);
  const ignoreRejections = onRejection((error) => faults.add('unhandled rejection', error));
  faults.guard('the bundle fails to load', () => engine.run(bundle.script));

  return {
    device,
    screen,
    keyboard,
    network,
    call,
    /**
     * As when the viewer leaves the app or returns. Meanwhile Android's views get neither commands nor props, and its timers
     * stop, unless the host runs its playback task.
     */
    setForeground(isInFront: boolean, hasPlaybackTask = platform === 'ios'): void {
      if (isInFront) {
        screen.release();
        timers.resume();
      } else {
        if (platform === 'android') screen.hold();
        if (!hasPlaybackTask) timers.pause();
      }
      device.emit('appStateDidChange', { app_state: isInFront ? 'active' : 'background' });
    },
    /**
     * Turns the phone. The views get their new sizes first; on Android the window's follows, on iOS either can be first.
     */
    rotate(): void {
      turn(device);
      keyboard.rotate();
      reportInsets(screen, device);
      const window = { ...device.window };
      device.emit('didUpdateDimensions', { window, screen: window });
    },
    /** As when a train enters a tunnel, or leaves it. */
    setSignal(isOn: boolean): void {
      network.setSignal(isOn);
      if (platform === 'android') device.emit('netInfo.networkStatusDidChange', networkState(device, isOn));
    },
    modules,
    /** Evaluates code beside the bundle. */
    evaluate: engine.run,
    stop(): void {
      loop.stop();
      network.close();
      ignoreRejections();
    },
  };
}
