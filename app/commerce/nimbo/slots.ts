/** Names the display-ad upsell in commerce analytics. */
export const SDA_UPSELL_CTA_LOCATION = 'sda_upsell';

/** Holds one callback for the whole process. A new owner replaces the last, whose unregister then does nothing. */
function createSlot() {
  let held: { owner: unknown; callback(): void } | null = null;
  return {
    register(owner: unknown, callback: () => void): () => void {
      held = { owner, callback };
      return () => {
        if (held?.owner === owner) held = null;
      };
    },
    /** Returns whether a callback was registered. */
    request(): boolean {
      const registration = held;
      registration?.callback();
      return registration !== null;
    },
  };
}

/** Lets the display-ad upsell open the tray of the screen that hosts it. */
export const { register: registerNimboSdaOpenTray, request: requestNimboSdaOpenTray } = createSlot();

/** Lets any caller close the open tray. */
export const { register: registerNimboTrayClose, request: requestNimboTrayClose } = createSlot();
