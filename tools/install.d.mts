export function scriptOf(command: string): string;
