import { CoreText, type CoreTextProps } from '#app/components';
import { useChatLineEmphasis } from '../settings/row-settings';

export type NoticeBodyTextProps = Pick<CoreTextProps, 'children' | 'color' | 'testID'>;

/** The text of an event line. Over a video it is bold and shaded, and leaves its quieter colours. */
export function NoticeBodyText({ children, color, testID }: NoticeBodyTextProps) {
  const emphasis = useChatLineEmphasis();
  return (
    <CoreText
      color={emphasis ? undefined : color}
      bold={emphasis !== undefined}
      overMediaShadow={emphasis?.overMediaShadow}
      textShadow={emphasis?.textShadow}
      testID={testID}
    >
      {children}
    </CoreText>
  );
}
