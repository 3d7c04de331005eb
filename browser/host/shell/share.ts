import { HOST_EVENTS, type HostDownloadRequest, type HostJobReceipt } from '#app/host';
import { element } from '../../element';
import { addHostSwitches, emitHostEvent, playHostModule } from '../registry';

type ShareOutcome = 'succeed' | 'fail' | 'refuse';

declare global {
  interface VexoraHost {
    /** How downloads and exports end from now on. */
    setShareOutcome(outcome: ShareOutcome): void;
  }
}

/** How long to keep a file's object URL. The browser needs it until it has begun to save. */
const OBJECT_URL_LIFE_MS = 60_000;

async function save({ url, fileName }: HostDownloadRequest): Promise<boolean> {
  const { ok, body, headers } = await fetch(url);
  if (!ok || !body) return false;
  const size = Number(headers.get('Content-Length'));
  let received = 0;
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, output) {
      received += chunk.length;
      if (size > 0) emitHostEvent(HOST_EVENTS.downloadProgress, { fraction: received / size });
      output.enqueue(chunk);
    },
  });
  const href = URL.createObjectURL(await new Response(body.pipeThrough(counter)).blob());
  element('a', { href, download: fileName }).click();
  setTimeout(() => URL.revokeObjectURL(href), OBJECT_URL_LIFE_MS);
  return true;
}

/** Saves clips as browser downloads. Whispers and exports get the shell's notice. */
export function playShare(showNotice: (call: string, values: unknown[]) => void): void {
  let outcome: ShareOutcome = 'succeed';
  let jobs = 0;
  function startJob(run: () => Promise<boolean>): HostJobReceipt {
    if (outcome === 'refuse') return { taken: false };
    const jobId = String(++jobs);
    const end = (succeeded: boolean) => emitHostEvent(HOST_EVENTS.shareJobEnded, { jobId, succeeded });
    void (outcome === 'fail' ? Promise.resolve(false) : run()).then(end, () => end(false));
    return { taken: true, jobId };
  }
  playHostModule('VexoraRNShare', {
    sendViaWhisper: (url: string) => showNotice('sendViaWhisper', [url]),
    canDownloadClip: () => true,
    downloadFile: (request: HostDownloadRequest | null) =>
      request ? startJob(() => save(request)) : { taken: false },
    canExportVideo: () => true,
    exportVideo: (slug: string) =>
      startJob(async () => {
        showNotice('exportVideo', [slug]);
        return true;
      }),
  });
  addHostSwitches({
    setShareOutcome(next) {
      outcome = next;
    },
  });
}
