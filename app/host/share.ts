import type { Subscription } from '#app/platform';
import { bindHostModule, createModuleFinder, subscribeToHost } from './binding';
import { HOST_EVENTS } from './events';

/** The host's response to a download or an export. */
export interface HostJob {
  taken: boolean;
  /** Resolves to whether the job succeeded. Absent when the host doesn't report the outcome. */
  completion?: Promise<boolean>;
}

/** What the host returns at once. It can't return a promise inside an object, so the outcome follows as an event. */
export interface HostJobReceipt {
  taken: boolean;
  /** Names the job in `VexoraRNShare:jobEnded`. Without an id, a download counts as done once it is taken. */
  jobId?: string;
}

export interface HostDownloadRequest {
  /** The signed URL of the file. Never log it. */
  url: string;
  fileName: string;
}

const MODULE = 'VexoraRNShare';

const findModule = createModuleFinder(MODULE);

/** Ways to share that only the phone has. */
const host = bindHostModule({
  name: MODULE,
  methods: {
    sendViaWhisper: 'nothing',
    canDownloadClip: 'boolean',
    downloadFile: 'object',
    canExportVideo: 'boolean',
    exportVideo: 'object',
  },
  subscription: { method: 'subscribeDownloadProgress', event: HOST_EVENTS.downloadProgress, key: 'fraction' },
  substitute: {
    /** Lets the viewer send this link to somebody. */
    sendViaWhisper(_url: string): void {},
    canDownloadClip: (): boolean => false,
    /** Saves a file among the viewer's own. Null: the clip no longer exists, so the host doesn't take the job. */
    downloadFile: (_request: HostDownloadRequest | null): HostJobReceipt => ({ taken: false }),
    subscribeDownloadProgress: (_listener: (fraction: number) => void): Subscription => ({ remove() {} }),
    canExportVideo: (): boolean => false,
    exportVideo: (_clipSlug: string): HostJobReceipt => ({ taken: false }),
  },
});

function toJob({ taken, jobId }: HostJobReceipt): HostJob {
  if (!taken || !jobId) return { taken };
  const completion = new Promise<boolean>((resolve) => {
    const subscription = subscribeToHost(HOST_EVENTS.shareJobEnded, (ended) => {
      if (ended.jobId !== jobId) return;
      subscription.remove();
      resolve(ended.succeeded === true);
    });
  });
  return { taken, completion };
}

export const hostShare = {
  get canSendViaWhisper(): boolean {
    return typeof findModule()?.sendViaWhisper === 'function';
  },
  sendViaWhisper: host.sendViaWhisper,
  canDownloadClip: host.canDownloadClip,
  downloadFile: (request: HostDownloadRequest | null): HostJob => toJob(host.downloadFile(request)),
  subscribeDownloadProgress: host.subscribeDownloadProgress,
  canExportVideo: host.canExportVideo,
  exportVideo: (clipSlug: string): HostJob => toJob(host.exportVideo(clipSlug)),
};
