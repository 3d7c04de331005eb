export { GiftButton, SubscribeButton } from './commerce-buttons';
export { SupportActionRow, type SupportActionRowProps } from './support-action-row';
export { resolveSupportButtons, type SupportButtonSpec } from './support-buttons';
export { useSupportAnalytics, useSupportPanels } from './support-panels';
