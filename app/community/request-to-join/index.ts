// The card and its service have their own index, `highlight`, and load with the other highlights.
export { RtjCallInProvider, useCallInState, useRtjCallIn } from './call-in';
export {
  type CallInState,
  COLLABORATION_GROUP_BY_CHANNEL_QUERY,
  collabGroupHasInvitedViewer,
  RtjRequestLocation,
  useCallInImpressions,
  useStagemateJoin,
} from './model';
export { RtjCallInSheetHost } from './sheet-host';
