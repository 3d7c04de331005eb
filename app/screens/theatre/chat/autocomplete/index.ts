export { useChatCommandModPermissions } from './command-permissions';
export {
  buildViewerCommands,
  type ChatCommand,
  ChatCommandPermissionLevel,
} from './command-table';
export {
  createCommandProvider,
  determineCommandPermissionLevel,
  findChatCommand,
  getAvailableCommands,
  getCommandMatches,
  getFirstRequiredArgument,
} from './commands';
export { createEmoteProvider, DEFAULT_EMOTE_MIN_LENGTH, getEmoteMatches } from './emotes';
export { KEEP_FOCUS } from './keep-focus';
export { AutocompleteMatchList, autocompleteListHeightForRows, groupMatches } from './match-list';
export { findMatches, insertReplacement } from './matching';
export {
  chatterLookupOf,
  createMentionProvider,
  formatDisplayName,
  getMentionMatches,
  MAX_MENTION_AUTOCOMPLETE_ITEMS,
  MentionService,
  mentionReplacementName,
  pendingMention,
  usePendingMention,
} from './mentions';
export { AutocompleteTextInput, type AutocompleteTextInputProps, InputLineText } from './text-input';
export { type AutocompleteMatch, type AutocompleteProvider, AutocompleteType } from './types';
export { useAutocomplete } from './use-autocomplete';
