export const capitalize = (word: string): string => word.charAt(0).toUpperCase() + word.slice(1);

/** Capitalizes each word of a text. Runs of spaces stay as they are. */
export const titleCase = (text: string): string => text.split(' ').map(capitalize).join(' ');

export const unslugify = (slug: string): string => titleCase(slug.replaceAll('-', ' '));
