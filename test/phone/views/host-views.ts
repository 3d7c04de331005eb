import type { ViewBehaviour } from './screen';

/** One of the host's own views, as `docs/host.md` asks for it. */
interface HostView extends ViewBehaviour {
  /** The names of the view's props. React Native drops a prop that isn't listed. */
  props: string[];
  /** The names of the view's events, without "on" or "top". */
  events?: string[];
  commands?: string[];
}

/** A view that isn't here is absent from the phone, and the app falls back. */
const HOST_VIEWS: Record<string, HostView> = {
  VexoraPrennicPlayerView: {
    props: ['sourceUrl', 'playbackKey', 'playSessionId', 'autoplay', 'muted', 'resizeMode'],
    events: ['VideoSizeChanged', 'QualitiesAvailable', 'PlaybackStateChanged', 'FirstFrame'],
    commands: [
      'play',
      'pause',
      'reassertActive',
      'setMuted',
      'setPlaybackRate',
      'setQuality',
      'setAutoQuality',
      'setSourceGroup',
      'seek',
      'requestAnalyticsSnapshot',
    ],
    onProps({ props }, send, before) {
      const isNewLoad = props.playbackKey !== before.playbackKey || !before.sourceUrl;
      if (!props.sourceUrl || !isNewLoad) return;
      send('topVideoSizeChanged', { widthPx: 1280, heightPx: 720 });
      send('topQualitiesAvailable', { names: ['720p60', '360p'], auto: true });
      send('topPlaybackStateChanged', { state: props.autoplay ? 'playing' : 'paused' });
      send('topFirstFrame');
    },
    onCommand(_view, send, command) {
      if (command === 'play') send('topPlaybackStateChanged', { state: 'playing' });
      if (command === 'pause') send('topPlaybackStateChanged', { state: 'paused' });
    },
  },
  VexoraBottomSheet: {
    props: ['sheetKey', 'detents'],
    events: ['WillPresent', 'DidPresent', 'WillDismiss', 'DidDismiss'],
    commands: ['present', 'dismiss'],
    onCommand(_view, send, command) {
      const change = command === 'present' ? 'Present' : 'Dismiss';
      send(`topWill${change}`);
      send(`topDid${change}`);
    },
  },
  VexoraTransparentVideoView: {
    props: ['uri', 'stacked', 'paused', 'loop'],
    events: ['Ready', 'Error'],
    onMount: (_view, send) => send('topReady'),
  },
  VexoraVideoAdView: {
    props: ['vastXml', 'mediaUrl', 'startSeconds', 'active', 'muted', 'adSessionId'],
    events: ['AdLoaded', 'AdProgress', 'AdComplete', 'AdError', 'AdClick'],
    onMount: (_view, send) => send('topAdLoaded', { duration: 15 }),
  },
  VexoraGestureExclusionView: { props: [] },
  VexoraNestedHorizontalScrollGuard: { props: ['forwardEdgeSwipes'] },
};

const COMMON_PROPS = ['testID', 'onLayout', 'pointerEvents'];

const configurationOf = ({ props, events = [], commands = [] }: HostView) => ({
  NativeProps: Object.fromEntries([...COMMON_PROPS, ...props].map((name) => [name, 'mixed'])),
  directEventTypes: Object.fromEntries(
    ['Layout', ...events].map((event) => [`top${event}`, { registrationName: `on${event}` }]),
  ),
  Commands: Object.fromEntries(commands.map((command, id) => [command, id])),
});

/** The name of a command. Commands reach a host view as their number in its `Commands` table. */
export const commandNameOf = (viewName: string, command: string): string =>
  HOST_VIEWS[viewName]?.commands?.[Number(command)] ?? command;

export const hostViewBehaviour: ViewBehaviour = {
  onMount: (view, ...rest) => HOST_VIEWS[view.name]?.onMount?.(view, ...rest),
  onProps: (view, ...rest) => HOST_VIEWS[view.name]?.onProps?.(view, ...rest),
  onCommand: (view, ...rest) => HOST_VIEWS[view.name]?.onCommand?.(view, ...rest),
};

/** The globals through which React Native learns of the host's views. */
export function hostViewGlobals(areConfigured: boolean) {
  const views = areConfigured ? Object.entries(HOST_VIEWS) : [];
  return {
    __nativeComponentRegistry__hasComponent: (name: string) =>
      !name.startsWith('Vexora') || name in HOST_VIEWS,
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    RN$LegacyInterop_UIManager_getConstants: () => ({
      genericBubblingEventTypes: {},
      genericDirectEventTypes: {},
      ...Object.fromEntries(views.map(([name, view]) => [name, configurationOf(view)])),
    }),
  };
}
