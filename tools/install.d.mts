export function isSupported(version: string, range: string): boolean;
export function scriptOf(command: string): string;
