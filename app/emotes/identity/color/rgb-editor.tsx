/*
 * Edits a colour with one slider for each channel. It keeps no state: a moved slider sends a
 * complete new colour to the parent, and the numbers shown come from the colour that the parent
 * passes back.
 */
import { useIntl } from 'react-intl';
import { CoreText, defineMessages, Layout, Range } from '#app/components';
import type { RgbColor } from './hex';

/**
 * Each name is used as a key of the colour, a key of the labels and the end of a test id, so it
 * must match a field of RgbColor. The order is that of the sliders.
 */
const CHANNELS = ['red', 'green', 'blue'] as const;

const labels = defineMessages({
  red: { id: 'RgbEditor.red', defaultMessage: 'Red' },
  green: { id: 'RgbEditor.green', defaultMessage: 'Green' },
  blue: { id: 'RgbEditor.blue', defaultMessage: 'Blue' },
});

interface RgbRangeProps {
  label: string;
  /**
   * May be fractional. The text beside the label rounds it, while the slider gets it unrounded.
   */
  value: number;
  onChange(value: number): void;
  testID: string;
}

const RgbRange = ({ label, value, onChange, testID }: RgbRangeProps) => (
  <Layout>
    <Layout flexDirection="row" justifyContent="space-between">
      <CoreText>{label}</CoreText>
      <CoreText color="alt-2" tabularNums>
        {Math.round(value)}
      </CoreText>
    </Layout>
    <Range
      value={value}
      min={0}
      max={255}
      step={1}
      onValueChange={onChange}
      accessibilityLabel={label}
      testID={testID}
    />
  </Layout>
);

interface RgbEditorProps {
  color: RgbColor;
  onColorChange(color: RgbColor): void;
  testID: string;
}

/**
 * A change copies the other two channels from the current prop: with 145, 70, 255, moving green to
 * 80 reports 145, 80, 255.
 */
export function RgbEditor({ color, onColorChange, testID }: RgbEditorProps) {
  const { formatMessage } = useIntl();
  return (
    <Layout>
      {CHANNELS.map((channel) => (
        <RgbRange
          key={channel}
          label={formatMessage(labels[channel])}
          value={color[channel]}
          onChange={(value) => onColorChange({ ...color, [channel]: value })}
          testID={`${testID}-${channel}`}
        />
      ))}
    </Layout>
  );
}
