export { IDENTITY_MENU_ACTION, useChatIdentityAnalytics } from './analytics';
export { BadgeEditor } from './badges/badge-editor';
export { BadgeImage, type DisplayBadge } from './badges/badge-image';
export { ColorChooser } from './color/color-chooser';
export type { CustomColorActionKey } from './color/custom-sections';
export { IdentitySection } from './section';
