export type { SubscriberContext } from './commerce-buttons';
export { useIsLargeAccessibilityText } from './large-text';
export { SupportActionRow, type SupportActionRowProps } from './support-action-row';
export {
  resolveSupportButtons,
  type SupportButtonSpec,
  type SupportButtonState,
} from './support-buttons';
