export { createNamedContext, displayNameOf, type NamedContext } from './named-context';
export {
  ScrollableContext,
  type ScrollableContextValue,
  type ScrollableEvent,
  ScrollableEventType,
  type VisibilityReceiver,
  withScrollableContext,
} from './scrollable';
