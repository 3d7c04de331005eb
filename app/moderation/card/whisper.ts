import { hostNavigation, hostShare } from '#app/host';

export interface WhisperTarget {
  url?: string | null;
  recipientId?: string | null;
  recipientLogin?: string | null;
}

/** Opens the host's whisper screen, which must wait until our overlays have closed. */
export function sendDeferredWhisper(
  defer: (step: () => void) => void,
  {
    target: { url, recipientId, recipientLogin },
    onError,
  }: { target: WhisperTarget; onError: (error: unknown) => void },
): void {
  defer(() => {
    try {
      if (url) hostShare.sendViaWhisper(url);
      else if (recipientId || recipientLogin) hostNavigation.openWhisper(recipientId, recipientLogin);
    } catch (error) {
      onError(error);
    }
  });
}
