import { useRef, useState } from 'react';
import { useIntl } from 'react-intl';
import { type HostInstance, StyleSheet, View } from 'react-native';
import {
  type AnchorRef,
  Caret,
  CoreText,
  defineMessages,
  IconButton,
  IconClose,
  IconNotificationInfoHollow,
  InSheetOverlaySlot,
  radii,
  StatusText,
  SwitchRow,
  spacing,
  useAnchoredPosition,
  useFloating,
  useTheme,
} from '#app/components';

const messages = defineMessages({
  label: { id: 'WebPricing.label', defaultMessage: 'Show website prices' },
  about: { id: 'WebPricing.about', defaultMessage: 'About website prices' },
  explanation: {
    id: 'WebPricing.explanation',
    defaultMessage:
      'Some offers cost less on our website. Choosing one opens your browser, and you pay there instead of in the app.',
  },
  close: { id: 'WebPricing.close', defaultMessage: 'Close' },
});

const CARET_SIDE = 16;
const CARET_REACH = (CARET_SIDE * Math.SQRT2) / 2;

const styles = StyleSheet.create({
  row: { justifyContent: 'space-between' },
  label: { flexDirection: 'row', alignItems: 'center', flexShrink: 1 },
  text: { flexShrink: 1 },
  card: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'flex-start',
    minWidth: 160,
    maxWidth: 280,
    padding: spacing.s0100,
    paddingStart: spacing.s0150,
    borderRadius: radii.large,
  },
});

function InfoTooltip({ anchorRef, onClose }: { anchorRef: AnchorRef; onClose(): void }) {
  const { formatMessage } = useIntl();
  const { colors, shadows } = useTheme();
  const anchor = useAnchoredPosition({ visible: true, anchorRef });
  const { layerRef, onLayerLayout, onLayout, size, place } = useFloating({
    anchor,
    placement: 'top',
    gap: CARET_REACH,
  });
  const color = colors.backgroundAlt2;
  return (
    <View ref={layerRef} onLayout={onLayerLayout} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <View
        onLayout={onLayout}
        style={[
          styles.card,
          { backgroundColor: color, boxShadow: shadows.elevation4 },
          place ? { left: place.left, top: place.top } : { opacity: 0 },
        ]}
        testID="web-pricing-tooltip"
      >
        {place && size && (
          <Caret place={place} size={size} corner={radii.large} side={CARET_SIDE} color={color} />
        )}
        <View style={styles.text}>
          <StatusText type="caption">{formatMessage(messages.explanation)}</StatusText>
        </View>
        <IconButton
          icon={<IconClose size={16} />}
          variant="secondary"
          size="small"
          accessibilityLabel={formatMessage(messages.close)}
          onPress={onClose}
          testID="web-pricing-tooltip-close"
        />
      </View>
    </View>
  );
}

export interface WebPricingViewProps {
  value: boolean;
  onChange(showWebPricing: boolean): void;
  disabled: boolean;
}

/** The switch between in-app and website prices. Its tooltip needs a surrounding sheet. */
export function WebPricingView({ value, onChange, disabled }: WebPricingViewProps) {
  const { formatMessage } = useIntl();
  const anchorRef = useRef<HostInstance>(null);
  const [isExplaining, setExplaining] = useState(false);
  const close = () => setExplaining(false);
  const label = formatMessage(messages.label);
  return (
    <SwitchRow
      checked={value}
      onValueChange={onChange}
      disabled={disabled}
      accessibilityLabel={label}
      style={styles.row}
      testID="web-pricing-switch"
    >
      <View style={styles.label}>
        <View style={styles.text}>
          <CoreText>{label}</CoreText>
        </View>
        <View ref={anchorRef} collapsable={false}>
          <IconButton
            icon={<IconNotificationInfoHollow size={16} />}
            variant="secondary"
            size="small"
            accessibilityLabel={formatMessage(messages.about)}
            onPress={() => setExplaining(true)}
            testID="web-pricing-info"
          />
        </View>
      </View>
      {isExplaining && (
        <InSheetOverlaySlot id="web-pricing-tooltip" onDismiss={close}>
          <InfoTooltip anchorRef={anchorRef} onClose={close} />
        </InSheetOverlaySlot>
      )}
    </SwitchRow>
  );
}
