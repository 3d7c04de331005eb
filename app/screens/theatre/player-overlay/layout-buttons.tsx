import { useIntl } from 'react-intl';
import {
  IconComments,
  type IconComponent,
  IconFill,
  IconFit,
  IconHideChat,
  IconRightColumnOpen,
} from '#app/components';
import { type TheatreChatMode, useTheatreSelector } from '#app/theatre-session';
import { useLiveTheatre } from '../state';
import { ControlButton } from './control-button';
import { messages } from './messages';

const CHAT_MODES: Record<TheatreChatMode, { icon: IconComponent; label: keyof typeof messages }> = {
  'column-chat': { icon: IconRightColumnOpen, label: 'toColumnChat' },
  'temp-column-chat': { icon: IconRightColumnOpen, label: 'toColumnChat' },
  'one-chat': { icon: IconComments, label: 'toOverlayChat' },
  'no-chat': { icon: IconHideChat, label: 'toNoChat' },
};

/** Shows the chat beside the video, over it, or not at all. */
export function ChatModeButton() {
  const { nextChatMode, cycleChatMode } = useLiveTheatre('layout');
  const controls = useLiveTheatre('controls');
  const { formatMessage } = useIntl();
  const { icon, label } = CHAT_MODES[nextChatMode];
  return (
    <ControlButton
      name="chat-mode"
      icon={icon}
      label={formatMessage(messages[label])}
      onPress={() => {
        controls.registerInteraction();
        cycleChatMode({ interaction: 'tap' });
      }}
    />
  );
}

/** Enlarges the video: first by hiding the chat beside it, then by cropping to fill. */
export function PictureSizeButton() {
  const { stageMode, videoFullScreen, setVideoFullScreen } = useLiveTheatre('layout');
  const controls = useLiveTheatre('controls');
  const { formatMessage } = useIntl();
  const isFilled = useTheatreSelector((state) => state.scaleVideoToFill);
  const setFilled = useTheatreSelector((state) => state.setScaleVideoToFill);
  const isBesideChat = stageMode === 'landscape-column-chat';
  const isLarge = isBesideChat ? videoFullScreen : isFilled;
  const [enlarge, reduce] = isBesideChat
    ? [messages.fullScreen, messages.exitFullScreen]
    : [messages.fillScreen, messages.fitScreen];
  return (
    <ControlButton
      name="picture-size"
      icon={isLarge ? IconFit : IconFill}
      label={formatMessage(isLarge ? reduce : enlarge)}
      onPress={() => {
        controls.registerInteraction();
        (isBesideChat ? setVideoFullScreen : setFilled)(!isLarge);
      }}
    />
  );
}
