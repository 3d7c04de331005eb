export { GiftButton, SubscribeButton, type SubscriberContext } from './commerce-buttons';
export {
  SupportActionRow,
  type SupportActionRowProps,
  type ViewerSupportProps,
} from './support-action-row';
export {
  resolveSupportButtons,
  type SupportButtonSpec,
  type SupportButtonState,
} from './support-buttons';
