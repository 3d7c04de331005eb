/** What the system's share sheet takes. */
export const buildShareContent = (message: string): { message: string } => ({ message });
