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

/** Shows a colour as text. Typed text stays until the field loses focus or another colour comes. */
export function HexField({ color, onChange, testID }: HexFieldProps) {
  const [draft, setDraft] = useState<{ text: string; sent?: string; color: string } | null>(null);
  // A colour that has to be saved first comes back later than its text, which may have changed again.
  if (draft && draft.color !== color) setDraft(draft.sent === color ? { ...draft, color } : null);
  return (
    <TextField
      value={draft?.text ?? color}
      onChangeText={(text) => {
        const hex = normalizeHexColor(text);
        setDraft({ text, sent: hex ?? draft?.sent, color });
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
