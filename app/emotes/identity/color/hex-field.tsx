import { useState } from 'react';
import { useIntl } from 'react-intl';
import { TextField } from '#app/components';
import { normalizeHexColor } from './hex';
import { messages } from './messages';

interface HexFieldProps {
  color: string;
  /** Called only for text that is a colour. */
  onChange(hex: string): void;
  testID: string;
}

/** Shows a colour as text. Unfinished text stays until the field loses focus or the colour changes. */
export function HexField({ color, onChange, testID }: HexFieldProps) {
  const [draft, setDraft] = useState<{ text: string; color: string } | null>(null);
  return (
    <TextField
      value={draft?.color === color ? draft.text : color}
      onChangeText={(text) => {
        const hex = normalizeHexColor(text);
        setDraft({ text, color: hex ?? color });
        if (hex) onChange(hex);
      }}
      onBlur={() => setDraft(null)}
      accessibilityLabel={useIntl().formatMessage(messages.hex)}
      autoCapitalize="characters"
      autoCorrect={false}
      testID={testID}
    />
  );
}
