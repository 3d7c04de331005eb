/** The value of `fontFamily` that selects one of the app's fonts. A phone takes the system's font for letters that it lacks. */
export const fontStack = (name: string): string => name;
