/** For letters that a font lacks, a browser takes its serif one unless told otherwise. */
export const fontStack = (name: string): string => `${name}, system-ui, sans-serif`;
