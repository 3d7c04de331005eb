import { hostNavigation, hostShare } from '#app/host';

export interface WhisperTarget {
  url?: string | null;
  recipientId?: string | null;
  recipientLogin?: string | null;
}

/** Whispers are the phone's own screen, which may open only once whatever lies over the app is gone. */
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
