import { CoreText, type CoreTextProps } from '#app/components';
import { useChatLineEmphasis } from '../surroundings/row-settings';

export type NoticeBodyTextProps = Pick<CoreTextProps, 'children' | 'color' | 'testID'>;

/** The text of an event line. Over video it is bold with a shadow, and muted colours aren't used. */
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
