import { createPort } from '../port';

export interface Clipboard {
  /** Copies a text. Rejects when the system refuses the write. */
  setString(text: string): Promise<void>;
}

/** A clipboard that records what was copied: the default without a device, and what tests read. */
export function createMemoryClipboard() {
  const copied: string[] = [];
  return { copied, setString: async (text: string) => void copied.push(text) };
}

export const clipboard = createPort<Clipboard>(createMemoryClipboard());

/** Copies text to the system clipboard and resolves to whether that succeeded. Never rejects. */
export async function clipboardSetString(text: string): Promise<boolean> {
  try {
    await clipboard().setString(text);
    return true;
  } catch {
    return false;
  }
}
