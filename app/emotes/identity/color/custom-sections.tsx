import { useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { Button, IconEdit, IconLock, IconNimbo, Layout } from '#app/components';
import { useLatestRef } from '#app/platform';
import { IdentitySection } from '../section';
import { ColorDisc, Swatch, SwatchOutline } from '../swatch';
import { normalizeHexColor } from './hex';
import { HexField } from './hex-field';
import { messages } from './messages';
import { CustomColorPickerOverlay } from './picker-overlay';
import { isPresetUsernameColor } from './presets';

const DEFAULT_CUSTOM_COLOR = '#9146FF';

export type CustomColorActionKey =
  'custom_color_impression' | 'edit_tap' | 'select_tap' | 'unlock_tap' | 'color_saved';

export interface CustomColorProps {
  selectedColor: string | null;
  onSelectColor(hex: string): void;
  onCustomColorAction(action: CustomColorActionKey): void;
  testID: string;
}

/** The viewer's last custom colour, which stays on offer while they try a preset. */
function useCustomColor(selectedColor: string | null) {
  const selected = normalizeHexColor(selectedColor ?? '');
  const isSelected = selected !== null && !isPresetUsernameColor(selected);
  const [color, setColor] = useState(DEFAULT_CUSTOM_COLOR);
  if (isSelected && selected !== color) setColor(selected);
  return { color, isSelected };
}

function useImpression(onAction: CustomColorProps['onCustomColorAction']): void {
  const report = useLatestRef(onAction);
  useEffect(() => report.current('custom_color_impression'), [report]);
}

type CustomSwatchProps = ReturnType<typeof useCustomColor> & { onPress(): void; testID: string };

function CustomSwatch({ color, isSelected, onPress, testID }: CustomSwatchProps) {
  const label = useIntl().formatMessage(messages.custom);
  return (
    <Swatch label={label} selected={isSelected} onPress={onPress} testID={`${testID}-custom-swatch`}>
      <ColorDisc color={color} bordered />
    </Swatch>
  );
}

function CustomColorPickerControl({
  selectedColor,
  onSelectColor,
  onCustomColorAction,
  testID,
}: CustomColorProps) {
  const { formatMessage } = useIntl();
  const custom = useCustomColor(selectedColor);
  const [isEditing, setEditing] = useState(false);
  useImpression(onCustomColorAction);
  function select(): void {
    onCustomColorAction('select_tap');
    onSelectColor(custom.color);
  }
  function edit(): void {
    onCustomColorAction('edit_tap');
    setEditing(true);
  }
  function save(hex: string): void {
    onCustomColorAction('color_saved');
    setEditing(false);
    onSelectColor(hex);
  }
  return (
    <Layout flexDirection="row" alignItems="center" gap="s0150">
      <CustomSwatch {...custom} onPress={select} testID={testID} />
      <Button variant="secondary" icon={IconEdit} onPress={edit} testID={`${testID}-custom-color-edit`}>
        {formatMessage(messages.edit)}
      </Button>
      {isEditing && (
        <CustomColorPickerOverlay
          initialColor={custom.color}
          onDismiss={() => setEditing(false)}
          onSelect={save}
          testID={`${testID}-picker`}
        />
      )}
    </Layout>
  );
}

function LegacyCustomColorInput({ selectedColor, onSelectColor, testID }: CustomColorProps) {
  const custom = useCustomColor(selectedColor);
  return (
    <Layout flexDirection="row" gap="s0100">
      <CustomSwatch {...custom} onPress={() => onSelectColor(custom.color)} testID={testID} />
      <Layout flexGrow={1} minWidth={96}>
        <HexField color={custom.color} onChange={onSelectColor} testID={`${testID}-custom-color-input`} />
      </Layout>
    </Layout>
  );
}

export function CustomColorSection({
  pickerEnabled,
  ...props
}: CustomColorProps & { pickerEnabled: boolean }) {
  return (
    <IdentitySection
      heading={useIntl().formatMessage(messages.custom)}
      testID={`${props.testID}-custom-color`}
    >
      {pickerEnabled ? <CustomColorPickerControl {...props} /> : <LegacyCustomColorInput {...props} />}
    </IdentitySection>
  );
}

interface LockedProps extends Pick<CustomColorProps, 'onCustomColorAction' | 'testID'> {
  onUnlockNimbo(): void;
}

export function LockedCustomColorSection({ onUnlockNimbo, onCustomColorAction, testID }: LockedProps) {
  const { formatMessage } = useIntl();
  useImpression(onCustomColorAction);
  function unlock(): void {
    onCustomColorAction('unlock_tap');
    onUnlockNimbo();
  }
  return (
    <IdentitySection heading={formatMessage(messages.custom)} testID={`${testID}-custom-color-upsell`}>
      <Layout flexDirection="row" alignItems="center" gap="s0150">
        <SwatchOutline>
          <IconLock size={24} fillColor="textBase" />
        </SwatchOutline>
        <Layout flexShrink={1}>
          <Button size="large" icon={IconNimbo} onPress={unlock} testID={`${testID}-custom-color-unlock`}>
            {formatMessage(messages.unlock)}
          </Button>
        </Layout>
      </Layout>
    </IdentitySection>
  );
}
