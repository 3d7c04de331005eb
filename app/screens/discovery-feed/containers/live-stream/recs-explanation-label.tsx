import { View } from 'react-native';
import { CoreText } from '#app/components';
import type { RecsExplanationSelection } from '../../model';

/** Says why the card is in the feed. */
export function RecsExplanationLabel({
  selection,
  login,
}: {
  selection: RecsExplanationSelection;
  login: string;
}) {
  return (
    <View testID={`feed-recs-explanation-${login}`}>
      {selection.lines.map(({ slot, tokens }, line) => (
        <CoreText
          // biome-ignore lint/suspicious/noArrayIndexKey: lines have no other name
          key={line}
          type={slot === 'heading' ? 'heading' : 'body'}
          color={slot === 'heading' ? 'base' : 'alt-2'}
          numberOfLines={1}
          accessibilityRole="text"
        >
          {tokens.map((token, index) =>
            token.type === 'text' ? (
              // biome-ignore lint/suspicious/noArrayIndexKey: as above
              <CoreText key={index} bold={token.emphasis}>
                {token.text}
              </CoreText>
            ) : (
              token.displayName
            ),
          )}
        </CoreText>
      ))}
    </View>
  );
}
