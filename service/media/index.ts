import type { ServerResponse } from 'node:http';
import { send, sendJson } from '../http';
import type { CreateServicePart } from '../part';
import { clipBySlug } from '../world';
import { broadcastsOf, sceneAt, startPreroll, withoutAds } from './broadcast';
import { loopName, RENDITIONS, type SourceGroup, sceneOf } from './catalogue';
import { sendClip } from './clip-file';
import { createFaults } from './faults';
import { loopOf } from './loops';
import { archivePlaylist, livePlaylist, masterPlaylist } from './playlists';
import { previewSecondsLeft } from './previews';
import { isPlaybackTokenValid, viewerIdOfToken } from './token';

export { offerDisplayAds } from './display-ads';
export { issuePlaybackToken } from './token';

/** The length of the files under /media/ads. */
export const AD_FILE_SECONDS = 16;

const PLAYLIST = 'application/vnd.apple.mpegurl';

const sendPlaylist = (response: ServerResponse, text: string) => send(response, 200, PLAYLIST, text);

const refuse = (response: ServerResponse, status: number, error: string, code: string) =>
  sendJson(response, [{ error, error_code: code, type: 'error' }], status);

const refuseToken = (response: ServerResponse) =>
  refuse(response, 403, 'The token opens nothing here, or no longer', 'nauth_token_invalid');

const groupIn = (groups: readonly SourceGroup[], url: URL): SourceGroup => {
  const wanted = url.searchParams.get('source_group');
  return groups.find((group) => group === wanted) ?? groups[0] ?? 'landscape';
};

/** Playlists and video: live channels, past broadcasts and clips. */
export const createMediaPart: CreateServicePart = ({ world }) => {
  const broadcasts = broadcastsOf(world);
  const faults = createFaults();

  function live(url: URL, response: ServerResponse, login: string, isMultiFormat: boolean) {
    const { searchParams } = url;
    const token = searchParams.get('token');
    if (!token || !isPlaybackTokenValid({ kind: 'live', id: login }, token, searchParams.get('sig'))) {
      return refuseToken(response);
    }
    const channel = world.userByLogin(login);
    const broadcast = broadcasts.of(channel);
    if (!broadcast) return refuse(response, 404, 'The channel is offline', 'transcode_does_not_exist');
    const groups = isMultiFormat ? broadcast.groups : broadcast.groups.slice(0, 1);
    const group = groupIn(groups, url);
    const viewer = world.users.get(viewerIdOfToken(token) ?? '');
    if (!viewer?.hasNimbo) startPreroll(broadcast, world.now());
    // The renditions name the viewer, so that they close when a preview ends, and have no ads for a member.
    const query = viewer || channel?.isSubscribersOnly ? `?viewer=${viewer?.id ?? ''}` : '';
    return sendPlaylist(
      response,
      masterPlaylist(
        sceneAt(broadcast, 0),
        groups,
        group,
        `/media/live/${broadcast.id}`,
        broadcast.login,
        query,
      ),
    );
  }

  /** The first live channel's stream, without a token or a pre-roll. */
  function demo(response: ServerResponse) {
    const broadcast = broadcasts.of(
      world.liveChannels().find((channel) => !channel.isSubscribersOnly) ?? null,
    );
    if (!broadcast) return refuse(response, 404, 'No channel is live', 'transcode_does_not_exist');
    const [group = 'landscape'] = broadcast.groups;
    return sendPlaylist(
      response,
      masterPlaylist(sceneAt(broadcast, 0), [group], group, `/media/live/${broadcast.id}`, broadcast.login),
    );
  }

  const viewerOf = (url: URL) => world.users.get(url.searchParams.get('viewer') ?? '') ?? null;

  function hasPreviewEnded(login: string, url: URL): boolean {
    const channel = world.userByLogin(login);
    return channel !== null && previewSecondsLeft(world, channel, viewerOf(url)) === 0;
  }

  function archive(url: URL, response: ServerResponse, id: string, isMultiFormat: boolean) {
    const { searchParams } = url;
    if (!isPlaybackTokenValid({ kind: 'vod', id }, searchParams.get('nauth'), searchParams.get('nauthsig'))) {
      return refuseToken(response);
    }
    const video = world.videos.get(id);
    if (!video) return refuse(response, 404, 'No such video', 'vod_manifest_not_found');
    const isTall = (video.renditions as { type: string }[] | undefined)?.[0]?.type === 'PORTRAIT';
    // The archive of a running broadcast has the same pictures, so that rewinding keeps the viewer's layout.
    const broadcast = video.owner.stream?.archiveVideo === video ? broadcasts.of(video.owner) : null;
    const groups = (isMultiFormat && broadcast?.groups) || [isTall ? 'portrait' : 'landscape'];
    const group = groupIn(groups, url);
    return sendPlaylist(
      response,
      masterPlaylist(sceneOf(video.owner.login), groups, group, `/media/vod/${id}`, video.owner.login),
    );
  }

  return {
    async handle(request, response, url) {
      const path = decodeURIComponent(url.pathname);
      const [, version, login] = /^\/api\/(v2\/)?channel\/hls\/([^/]+)\.m3u8$/.exec(path) ?? [];
      const [, vodVersion, vodId] = /^\/vod\/(v2\/)?([^/]+)\.m3u8$/.exec(path) ?? [];
      if (!login && !vodId && !path.startsWith('/media/')) return false;
      if (await faults.meet(path.endsWith('.m3u8') ? 'playlist' : 'video', response)) return true;
      if (path === '/media/demo.m3u8') return demo(response);
      if (login) return live(url, response, login, version !== undefined);
      if (vodId) return archive(url, response, vodId, vodVersion !== undefined);

      const [, kind, id = '', group, rendition = ''] =
        /^\/media\/(live|vod)\/(\w+)\/(landscape|portrait)-(\w+)\.m3u8$/.exec(path) ?? [];
      if (group && RENDITIONS[group as SourceGroup].some(({ name }) => name === rendition)) {
        const broadcast = kind === 'live' ? broadcasts.byId(id) : null;
        if (broadcast) {
          if (hasPreviewEnded(broadcast.login, url)) return refuseToken(response);
          return sendPlaylist(
            response,
            livePlaylist(
              viewerOf(url)?.hasNimbo ? withoutAds(broadcast) : broadcast,
              group as SourceGroup,
              rendition,
              world.now(),
            ),
          );
        }
        const video = kind === 'vod' ? world.videos.get(id) : null;
        if (video) {
          const loop = loopName(sceneOf(video.owner.login), group as SourceGroup, rendition);
          const isGrowing = video.owner.stream?.archiveVideo === video;
          return sendPlaylist(response, archivePlaylist(loop, world.lengthOf(video), isGrowing));
        }
      }

      const [, loop, piece, index] =
        /^\/media\/loops\/([a-z]+-(?:landscape|portrait)-\w+)\/(init|turn-)?(\d*)\.mp4$/.exec(path) ?? [];
      if (loop) {
        const { init, turn, fragment } = loopOf(loop);
        const at = Number(index);
        return send(response, 200, 'video/mp4', piece === 'init' ? init : piece ? turn(at) : fragment(at));
      }

      const [, ad] =
        /^\/media\/ads\/(ad-(?:landscape|portrait)-(?:360|720)p|ad-landscape-160p)\.mp4$/.exec(path) ?? [];
      if (ad) return sendClip(request, response, ad, AD_FILE_SECONDS);

      const [, slug, shape, low] =
        /^\/media\/clips\/([^/~]+)(?:~\d+)?\/(landscape|portrait)(-360p)?\.mp4$/.exec(path) ?? [];
      const clip = slug && clipBySlug(world, slug);
      if (clip) {
        const { searchParams } = url;
        const subject = { kind: 'clip', id: clip.slug } as const;
        if (!isPlaybackTokenValid(subject, searchParams.get('token'), searchParams.get('sig'))) {
          return refuseToken(response);
        }
        const disposition = searchParams.get('response-content-disposition') ?? '';
        if (/^attachment; filename="[\w.-]+"$/.test(disposition)) {
          response.setHeader('Content-Disposition', disposition);
        }
        const name = loopName(sceneOf(clip.broadcaster.login), shape as SourceGroup, low ? '360p' : '720p');
        return sendClip(request, response, name, clip.durationSeconds);
      }
      return false;
    },
    title: 'Video',
    controls: {
      'media-fail': {
        about: 'Fails the next requests for a playlist or for video. Status 0 cuts the connection.',
        example: { of: 'video', status: 503, times: 3 },
        run: faults.fail,
      },
      'media-stall': {
        about: 'Holds all video back for some seconds.',
        example: { seconds: 5 },
        run: faults.stall,
      },
      'media-clear': {
        about: 'Ends the planned failures and the stall.',
        run: faults.clear,
      },
    },
  };
};
