import { defineMessages, IconHideChat, IconList, IconListLineOne, IconListLineTwo } from '#app/components';
import { useTrack } from '#app/platform';
import { setCorvaleChatSize, useCorvaleChatSize } from './size-store';

const messages = defineMessages({
  large: { id: 'MkPHs3', defaultMessage: 'High Chat' },
  medium: { id: 'n9JSii', defaultMessage: 'Medium Chat' },
  small: { id: 'ML7kur', defaultMessage: 'Low Chat' },
  none: { id: 'b8L3yw', defaultMessage: 'Hide Chat' },
  set: { id: 'wCG1Ya', defaultMessage: 'CHAT MESSAGES' },
});

export const CORVALE_CHAT_SIZE_SET_LABEL = messages.set;
const CORVALE_CHAT_SIZE_SETTING_NAME = 'chat_messages';
const CORVALE_CHAT_SIZE_SOURCE = { rail: 'player_control', settings: 'chat_setting' } as const;

export const CORVALE_CHAT_SIZE_OPTIONS = [
  { value: 'large', label: messages.large, Icon: IconList, analyticsValue: 'high_chat' },
  { value: 'medium', label: messages.medium, Icon: IconListLineTwo, analyticsValue: 'medium_chat' },
  { value: 'small', label: messages.small, Icon: IconListLineOne, analyticsValue: 'low_chat' },
  { value: 'none', label: messages.none, Icon: IconHideChat, analyticsValue: 'hide_chat' },
] as const;

/** The current chat size, and a setter that tracks a change as coming from `source`. */
export function useChatSizeChoice(source: keyof typeof CORVALE_CHAT_SIZE_SOURCE) {
  const size = useCorvaleChatSize();
  const track = useTrack();
  function choose({ value, analyticsValue }: (typeof CORVALE_CHAT_SIZE_OPTIONS)[number]): void {
    setCorvaleChatSize(value);
    if (value === size) return;
    track('chat_client_setting_changed', {
      setting_name: CORVALE_CHAT_SIZE_SETTING_NAME,
      location: CORVALE_CHAT_SIZE_SOURCE[source],
      new_value: analyticsValue,
    });
  }
  return { size, choose };
}
