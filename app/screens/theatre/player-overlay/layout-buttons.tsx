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
import type { TheatreControlsProps } from '../contracts';
import { ControlButton } from './control-button';
import { messages } from './messages';

const CHAT_MODES: Record<TheatreChatMode, { icon: IconComponent; label: keyof typeof messages }> = {
  'column-chat': { icon: IconRightColumnOpen, label: 'toColumnChat' },
  'temp-column-chat': { icon: IconRightColumnOpen, label: 'toColumnChat' },
  'one-chat': { icon: IconComments, label: 'toOverlayChat' },
  'no-chat': { icon: IconHideChat, label: 'toNoChat' },
};

type ChatModeButtonProps = Pick<TheatreControlsProps, 'nextChatModeValue' | 'onChatModeCycle' | 'controls'>;

export function ChatModeButton({ nextChatModeValue, onChatModeCycle, controls }: ChatModeButtonProps) {
  const { formatMessage } = useIntl();
  const { icon, label } = CHAT_MODES[nextChatModeValue];
  return (
    <ControlButton
      name="chat-mode"
      icon={icon}
      label={formatMessage(messages[label])}
      onPress={() => {
        controls.registerInteraction();
        onChatModeCycle({ interaction: 'tap' });
      }}
    />
  );
}

type PictureSizeButtonProps = Pick<
  TheatreControlsProps,
  'stageMode' | 'videoFullScreen' | 'setVideoFullScreen' | 'controls'
>;

/** Enlarges the video: first by hiding the chat beside it, then by cropping to fill. */
export function PictureSizeButton({
  stageMode,
  videoFullScreen,
  setVideoFullScreen,
  controls,
}: PictureSizeButtonProps) {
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
