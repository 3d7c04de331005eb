import { createHash } from 'node:crypto';
import { sendJson } from '../../http';
import type { Page } from '../../part';
import { perWorld } from '../../world';

/** The browser's updater has the fingerprint "fp-7c1e94", and refuses a release named "corrupt…". */
const CHANNELS = [
  { id: 'main', releaseId: 'main-412', fingerprint: 'fp-7c1e94' },
  { id: 'next-player', releaseId: 'next-player/58', fingerprint: 'fp-d02b6a' },
  { id: 'corrupt', releaseId: 'corrupt-7', fingerprint: 'fp-7c1e94' },
];
const PLATFORMS = ['android', 'ios'];

/** The status that every request fails with, if any. */
export const previewFaultOf = perWorld((): { status?: number } => ({}));

function documentsAt(origin: string): Map<string, object> {
  const channels = CHANNELS.map(({ id, releaseId }) => ({ id, releaseId }));
  const documents = new Map<string, object>([['/previews/channels.json', { channels }]]);
  for (const { releaseId, fingerprint } of CHANNELS) {
    const folder = `/previews/releases/${encodeURIComponent(releaseId)}`;
    const bundles: Record<string, object> = {};
    for (const platform of PLATFORMS) {
      const fileHash = createHash('sha256').update(`${releaseId} ${platform}`).digest('hex');
      bundles[platform] = { fileUrl: `${origin}${folder}/${platform}/bundle.zip`, fileHash };
      documents.set(`${folder}/${platform}/metadata.json`, { releaseId, platform, fingerprint });
    }
    documents.set(`${folder}/release.json`, { id: releaseId, bundles });
  }
  return documents;
}

/** Serves the catalogue of preview bundles, its releases and their metadata, but no bundle. */
export const servePreviews: Page = ({ request, response, url }, { world }) => {
  const { status } = previewFaultOf(world);
  if (status) return sendJson(response, { error: 'refused' }, status);
  // The app accepts bundles only from the origin that it asked.
  const document = documentsAt(`http://${request.headers.host}`).get(url.pathname);
  return document ? sendJson(response, document) : sendJson(response, { error: 'not found' }, 404);
};
