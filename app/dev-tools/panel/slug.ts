/** A label as part of a test id. */
export const slugOf = (label: string): string => label.toLowerCase().replace(/[^a-z0-9]+/g, '-');
