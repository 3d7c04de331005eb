export { ClipReactions, type ClipReactionsHandle } from './clip-reactions';
export { buildClipReactEvent, type ReactionChange } from './model';
