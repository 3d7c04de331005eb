import Hls from 'hls.js/light';
import { createRoot } from 'react-dom/client';
import { installBrowserHost } from '../../browser/host';
import { installBrowserPlayer } from '../../browser/player';
import { installBrowserPorts } from '../../browser/ports';

installBrowserPorts();
installBrowserHost();
installBrowserPlayer();
const {
  VideoPlayer,
  acquirePreloadSession,
  clearPreloadSessions,
  mintPlaySessionId,
  preloadSource,
  resolveLiveUrlSync,
} = await import('#app/player');

const BOX = { width: 640, height: 360 };
const behaviors = { muted: true, multiformat: true };

type Token = { value: string; signature: string };

const addressOf = (login: string, token: Token, playSessionId: string) =>
  resolveLiveUrlSync(login, { preFetchedToken: token, multiformat: true, playSessionId }) as string;

/** Milliseconds from the mount to the first frame. */
const measures = {
  /** The browser's element with the library, and nothing of ours. */
  async bare(login: string, token: Token): Promise<number> {
    const url = addressOf(login, token, mintPlaySessionId());
    const video = document.createElement('video');
    Object.assign(video, { muted: true, autoplay: true, ...BOX });
    const start = performance.now();
    document.body.append(video);
    const hls = new Hls();
    hls.loadSource(url);
    hls.attachMedia(video);
    await new Promise<void>((resolve) => void video.requestVideoFrameCallback(() => resolve()));
    const end = performance.now();
    hls.destroy();
    video.remove();
    return end - start;
  },

  async player(login: string, accessToken: Token): Promise<number> {
    const box = document.body.appendChild(document.createElement('div'));
    const root = createRoot(box);
    const content = { type: 'live', channelLogin: login, accessToken } as const;
    const start = performance.now();
    await new Promise<void>((resolve) => {
      root.render(
        <VideoPlayer content={content} behaviors={behaviors} style={BOX} onFirstFrame={() => resolve()} />,
      );
    });
    const end = performance.now();
    root.unmount();
    box.remove();
    return end - start;
  },

  async preloaded(login: string, token: Token): Promise<number> {
    preloadSource(addressOf(login, token, acquirePreloadSession(login)));
    await new Promise((resolve) => setTimeout(resolve, 1500));
    const time = await measures.player(login, token);
    clearPreloadSessions();
    return time;
  },
};

export type Measure = keyof typeof measures;

Object.assign(window, { measures });
