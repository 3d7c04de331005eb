/** Fills in the size that push messages leave as "%s" in an avatar's URL. */
export const avatarURL = (template: string): string => template.replaceAll('%s', '70x70');
