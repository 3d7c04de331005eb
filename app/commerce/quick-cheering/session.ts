/** The viewer's last choice. Only one viewer and channel is remembered, and only while the app runs. */
interface QuickCheerSessionSlot {
  userId: string;
  channelId: string;
  zibValue: number | null;
  cheermotePrefix: string | null;
}

let slot: QuickCheerSessionSlot | null = null;

function claimSlot(userId: string, channelId: string): QuickCheerSessionSlot {
  if (slot?.userId !== userId || slot.channelId !== channelId) {
    slot = { userId, channelId, zibValue: null, cheermotePrefix: null };
  }
  return slot;
}

export const getSessionZibsValue = <Fallback>(userId: string, channelId: string, fallback: Fallback) =>
  claimSlot(userId, channelId).zibValue ?? fallback;

export const getSessionCheermotePrefix = (userId: string, channelId: string): string | null =>
  claimSlot(userId, channelId).cheermotePrefix;

/** Remembers the chosen amount, for the viewer and channel that were last read. */
export function saveSessionZibsValue(zibs: number): void {
  if (slot) slot.zibValue = zibs;
}

/** Remembers the chosen cheermote, for the viewer and channel that were last read. */
export function saveSessionCheermotePrefix(prefix: string): void {
  if (slot) slot.cheermotePrefix = prefix;
}

export function resetQuickCheerSessionForTest(): void {
  slot = null;
}
