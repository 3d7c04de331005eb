import { type HostDownloadRequest, hostShare } from '#app/host';
import type { RefreshClipDownload } from './refresh';
import {
  type ClipDownloadSource,
  type ClipOrientation,
  isClipDownloadTokenExpired,
  resolveClipDownload,
} from './source';

export interface ShareOutcome {
  succeeded(): void;
  failed(): void;
}

/** Returns whether the job was taken. Only a job that was taken gets an outcome. */
export type ShareHandler<Input> = (input: Input, outcome: ShareOutcome) => boolean;

function settle(completion: Promise<boolean>, { succeeded, failed }: ShareOutcome): void {
  completion.then((isDone) => (isDone ? succeeded() : failed()), failed);
}

function download(request: HostDownloadRequest | null, outcome: ShareOutcome): boolean {
  const { taken, completion } = hostShare.downloadFile(request);
  if (taken && completion) settle(completion, outcome);
  else if (taken) outcome.succeeded();
  return taken;
}

/** Returns the handler that saves a clip; undefined when the host can't save clips. */
export function clipDownloadHandler(
  source: ClipDownloadSource,
  { refresh }: { refresh: RefreshClipDownload },
): ShareHandler<ClipOrientation> | undefined {
  if (!hostShare.canDownloadClip()) return undefined;
  return (orientation, outcome) => {
    const request = resolveClipDownload(source, orientation);
    if (request && !isClipDownloadTokenExpired(source.token?.value)) return download(request, outcome);
    refresh((result) => {
      const renewed = result === 'unchanged' ? request : result && resolveClipDownload(result, orientation);
      try {
        if (!download(renewed, outcome)) outcome.failed();
      } catch {
        outcome.failed();
      }
    });
    return true;
  };
}

/** Returns the handler that exports a clip, given by its slug; undefined when the host has no video export. */
export function clipExportHandler(): ShareHandler<string> | undefined {
  if (!hostShare.canExportVideo()) return undefined;
  return (slug, outcome) => {
    const { taken, completion } = hostShare.exportVideo(slug);
    if (taken && completion) settle(completion, outcome);
    return taken;
  };
}
