import { useIntl } from 'react-intl';
import { Layout } from '#app/components';
import { useMaybeFlagBoolean } from '#app/platform';
import { IdentitySection } from '../section';
import { ColorDisc, Swatch, SwatchGroup } from '../swatch';
import { type CustomColorProps, CustomColorSection, LockedCustomColorSection } from './custom-sections';
import { messages } from './messages';
import { USERNAME_COLOR_OPTIONS } from './presets';

/** When on, members get a picker for custom colours, and everybody else an offer to become a member. */
const CUSTOM_COLOR_UPSELL_FLAG = 'pemmaro-nimbo-custom-color-upsell';

interface ColorChooserProps extends CustomColorProps {
  hasNimbo: boolean;
  onUnlockNimbo(): void;
}

/** The preset name colours, and below them the custom one. */
export function ColorChooser({ hasNimbo, onUnlockNimbo, ...props }: ColorChooserProps) {
  const { formatMessage } = useIntl();
  const hasUpsell = useMaybeFlagBoolean(CUSTOM_COLOR_UPSELL_FLAG, false);
  const heading = formatMessage(messages.nameColor);
  return (
    <Layout gap="s0200">
      <IdentitySection heading={heading}>
        <SwatchGroup label={heading}>
          {USERNAME_COLOR_OPTIONS.map(({ message, hex }) => (
            <Swatch
              key={hex}
              label={formatMessage(message)}
              selected={hex === props.selectedColor?.toUpperCase()}
              onPress={() => props.onSelectColor(hex)}
              testID={`${props.testID}-color-${hex.slice(1)}`}
            >
              <ColorDisc color={hex} />
            </Swatch>
          ))}
        </SwatchGroup>
      </IdentitySection>
      {hasNimbo && <CustomColorSection {...props} pickerEnabled={hasUpsell} />}
      {!hasNimbo && hasUpsell && <LockedCustomColorSection {...props} onUnlockNimbo={onUnlockNimbo} />}
    </Layout>
  );
}
