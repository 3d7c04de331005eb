// biome-ignore-all lint/correctness/noReactNativeRawText: the buttons are the browser's own
import { type ReactNode, useMemo, useRef, useState } from 'react';
import { createRoot } from 'react-dom/client';
import { installBrowserHost } from '../../browser/host';
import { installBrowserPlayer } from '../../browser/player';
import { installBrowserPorts } from '../../browser/ports';

/**
 * The video player alone, to watch it and to disturb it: /test/stage/player.html?channel=orla or ?vod=ID. With ?check it is taken
 * through what the app asks of a host's player.
 */
installBrowserPorts();
installBrowserHost();
installBrowserPlayer();

/**
 * Awaited after the installs, as a static import would run the player's modules before them. The
 * types below are erased and load nothing.
 */
const { VideoPlayer, acquirePreloadSession, adState, preloadSource, resolveLiveUrlSync } = await import(
  '#app/player'
);
type PlaybackAccessToken = import('#app/player').PlaybackAccessToken;
type PlayerAPI = import('#app/player').PlayerAPI;
type PlayerContent = import('#app/player').PlayerContent;
type PlayerQualities = import('#app/player').PlayerQualities;

const query = new URLSearchParams(location.search);
const CHANNELS = ['orla', 'pax', 'juniper', 'tamsin', 'kestrel'];
const PLAYER_STYLE = {
  width: '100%',
  maxWidth: 720,
  aspectRatio: 16 / 9,
  borderRadius: 8,
  overflow: 'hidden',
} as const;

const control = (name: string, input: object) =>
  void fetch(`/control/${name}`, { method: 'POST', body: JSON.stringify(input) });

/**
 * Filled by `loadAhead` and read by `contentOf`. It is no React state: a token that arrives after
 * the click doesn't re-render the page, and the player's content then stays without it.
 */
const tokens = new Map<string, PlaybackAccessToken>();

/** Preloads a channel on hover, as the feed does for the next card. */
async function loadAhead(login: string): Promise<void> {
  const query = `{ streamPlaybackAccessToken(channelName: "${login}", params: { platform: "", playerType: "" }) { value signature } }`;
  const answer = await fetch('/gql', { method: 'POST', body: JSON.stringify({ query }) });
  const preFetchedToken = (await answer.json()).data.streamPlaybackAccessToken;
  tokens.set(login, preFetchedToken);
  const playSessionId = acquirePreloadSession(login);
  // The token and `multiformat` are the same that the player gets after a click on the channel, so
  // the preload and the playback ask alike.
  const url = resolveLiveUrlSync(login, { preFetchedToken, multiformat: true, playSessionId });
  if (url) preloadSource(url);
}

/**
 * A `vod` in the address wins over the channel: with ?vod=12, a click on `pax` still gives { type:
 * 'vod', vodId: '12' }. An empty `vod` counts as none. `accessToken` is undefined for a channel
 * whose token hasn't been loaded ahead.
 */
function contentOf(channelLogin: string): PlayerContent {
  const vodId = query.get('vod');
  return vodId
    ? { type: 'vod', vodId }
    : { type: 'live', channelLogin, accessToken: tokens.get(channelLogin) };
}

const Action = ({ run, children }: { run(): void; children: ReactNode }) => (
  <button type="button" onClick={run}>
    {children}
  </button>
);

function PlayerPage() {
  const api = useRef<PlayerAPI>(null);
  const [channel, setChannel] = useState(query.get('channel') ?? 'orla');
  const [attempt, setAttempt] = useState(0);
  const [muted, setMuted] = useState(true);
  const [qualities, setQualities] = useState<PlayerQualities>();
  const [state, setState] = useState('');
  const [progress, setProgress] = useState('');
  const [lines, setLines] = useState<string[]>([]);
  // Progress re-renders this page often, and the memo keeps the content the same object meanwhile.
  // It also settles when the token is read: as the channel changes, not on `Try again`.
  const content = useMemo(() => contentOf(channel), [channel]);
  const behaviors = useMemo(() => ({ muted, autoplay: true, multiformat: true }), [muted]);
  // Made once, in the state's initializer, so the player keeps the same callbacks for the life of
  // the page. That works because they touch only a ref, state setters and module values, none of
  // which go stale.
  const [handlers] = useState(() => {
    // Newest first and at most 15 lines: the new one and 14 of those before it. An event without
    // data leaves just its name.
    const note = (name: string) => (event?: unknown) =>
      setLines((before) => [
        `${name} ${event === undefined ? '' : JSON.stringify(event)}`,
        ...before.slice(0, 14),
      ]);
    return {
      onInit(given: PlayerAPI) {
        // Until this runs, `api.current` is null and the `?.` calls of the buttons do nothing.
        // After `Try again`, the API of the new player takes the place of the old one.
        api.current = given;
      },
      // For example, position 12.34 and duration 600 show as "12.3 of 600 s".
      onProgress: (event: { position: number; duration: number }) =>
        setProgress(`${event.position.toFixed(1)} of ${event.duration.toFixed(0)} s`),
      onQualitiesAvailable: setQualities,
      onPlaySessionId: note('play session'),
      onPlaybackStateChanged: setState,
      onPlaybackError: note('error'),
      onStreamOffline: note('offline'),
      // Ignores what the player passes, and notes the ad state as it stands at that moment.
      onAdStarted: () => note('ad')(adState.getState()),
      onFirstFrame: note('first frame'),
      onVideoSizeChanged: note('size'),
      onSourceGroupChanged: note('group'),
      onWarmPreloadLatency: note('preload adopted'),
    };
  });

  // A new `key` makes `Try again` discard the player and mount a fresh one, while a click on a
  // channel only changes the `content` of the present one. In the quality list, the empty value
  // stands for the automatic choice, whose label still names the current quality.
  return (
    <>
      <VideoPlayer
        key={attempt}
        {...handlers}
        content={content}
        behaviors={behaviors}
        ownsPlayback
        style={PLAYER_STYLE}
        testID="player"
      />
      <div className="row">
        <Action run={() => api.current?.play()}>Play</Action>
        <Action run={() => api.current?.pause()}>Pause</Action>
        <Action run={() => setMuted(!muted)}>{muted ? 'Unmute' : 'Mute'}</Action>
        <select
          value={qualities?.auto ? '' : (qualities?.current ?? '')}
          onChange={({ target }) =>
            target.value ? api.current?.setQuality(target.value) : api.current?.setAutoQuality()
          }
        >
          <option value="">Auto ({qualities?.current})</option>
          {qualities?.names.map((name) => (
            <option key={name}>{name}</option>
          ))}
        </select>
        <Action run={() => api.current?.seek(600)}>Seek to 10:00</Action>
        <Action run={() => api.current?.setSourceGroup('portrait')}>Portrait</Action>
        <Action run={() => api.current?.setSourceGroup('landscape')}>Landscape</Action>
        <Action run={() => setAttempt(attempt + 1)}>Try again</Action>
      </div>
      <div className="row">
        {CHANNELS.map((login) => (
          <button
            type="button"
            key={login}
            onPointerEnter={() => void loadAhead(login)}
            onClick={() => setChannel(login)}
          >
            {login}
          </button>
        ))}
      </div>
      <div className="row">
        <Action run={() => control('media-fail', { status: 0, times: 4 })}>Lose 4 requests</Action>
        <Action run={() => control('media-fail', { of: 'playlist', status: 403 })}>Refuse the token</Action>
        <Action run={() => control('media-stall', { seconds: 12 })}>Stall</Action>
        <Action run={() => control('ad-break', { login: channel, seconds: 20, ads: 2 })}>Ads</Action>
        <Action run={() => control('stream-down', { login: channel })}>End the stream</Action>
        <Action run={() => control('stream-up', { login: channel })}>Go live</Action>
      </div>
      <pre data-testid="state">{state}</pre>
      <pre data-testid="progress">{progress}</pre>
      <pre data-testid="events">{lines.join('\n')}</pre>
    </>
  );
}

async function openCheck() {
  const { PlayerCheck } = await import('#app/dev-tools/player-check');
  const { StageProviders } = await import('./providers');
  return (
    <StageProviders theme="dark">
      <PlayerCheck />
    </StageProviders>
  );
}

// Only presence counts, so a bare ?check suffices. The modules of the check load only then, and
// the first render waits for them.
createRoot(document.getElementById('root') as HTMLElement).render(
  query.has('check') ? await openCheck() : <PlayerPage />,
);
