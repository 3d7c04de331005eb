import type { Subscription } from '#app/platform';
import { bindHostModule } from './binding';
import { HOST_EVENTS } from './events';

/** The host's response to a download or an export. */
export interface HostJob {
  taken: boolean;
  /** Resolves to whether the job succeeded. Absent when the host doesn't report the outcome. */
  completion?: Promise<boolean>;
}

export interface HostDownloadRequest {
  /** The signed URL of the file. Never log it. */
  url: string;
  fileName: string;
}

/** Ways to share that only the phone has. */
export const hostShare = bindHostModule({
  name: 'VexoraRNShare',
  methods: {
    sendViaWhisper: 'nothing',
    canDownloadClip: 'boolean',
    downloadFile: 'object',
    canExportVideo: 'boolean',
    exportVideo: 'object',
  },
  subscription: { method: 'subscribeDownloadProgress', event: HOST_EVENTS.downloadProgress, key: 'fraction' },
  substitute: {
    sendViaWhisper(_url: string): void {},
    canDownloadClip: (): boolean => false,
    downloadFile: (_request: HostDownloadRequest | null): HostJob => ({ taken: false }),
    subscribeDownloadProgress: (_listener: (fraction: number) => void): Subscription => ({ remove() {} }),
    canExportVideo: (): boolean => false,
    exportVideo: (_clipSlug: string): HostJob => ({ taken: false }),
  },
});
