/*
 * Shows the form controls and animated titles of the component library. The components that own
 * state keep it in useState and pass it back as controlled props, so a control moves only when its
 * callback has stored the new value. Several controls share one value on purpose of the layout,
 * and changing one moves its partner too. Fixed controls, with constant values, show the states
 * that don't react.
 */
import { useState } from 'react';
import { View } from 'react-native';
import {
  AnimatedTitle,
  Button,
  CheckBox,
  CoreText,
  FormTag,
  Layout,
  Marquee,
  Radio,
  Range,
  SegmentedButton,
  SegmentedButtonOption,
  Select,
  Tabs,
  Title,
  Toggle,
} from '#app/components';
import { Row, type Specimens } from '../specimen';

const TABS = [
  { key: 'following', label: 'Following' },
  { key: 'live', label: 'Live' },
  { key: 'clips', label: 'Clips' },
];
/**
 * The values are what Select reports and stores; the initial "default" must be one of them.
 */
const SIZES = [
  { value: 'small', label: 'Small' },
  { value: 'default', label: 'Default' },
  { value: 'large', label: 'Large' },
];

function Choices() {
  // An index shared by the radios and the segmented button. Choosing "GIFs" stores 1, which also
  // checks "Followers only".
  const [chosen, setChosen] = useState(0);
  // Shared by the "Timestamps" toggle and the "Readable colours" box, so either one flips both.
  const [on, setOn] = useState(true);
  const [size, setSize] = useState('default');
  return (
    <Layout gap="s0200" background="backgroundBase" padding="s0200" borderRadius="large">
      {['Everyone', 'Followers only'].map((label, at) => (
        <Radio
          key={label}
          name="who"
          checked={chosen === at}
          onChange={() => setChosen(at)}
          label={<CoreText>{label}</CoreText>}
          accessibilityLabel={label}
        />
      ))}
      <Toggle checked={on} onValueChange={setOn} label="Timestamps" />
      <Toggle checked={false} disabled label="Not now" />
      <Row>
        <CheckBox checked={on} onChange={() => setOn(!on)} label="Readable colours" />
        <CheckBox checked={false} accessibilityLabel="Off" onChange={() => {}} />
        <CheckBox checked disabled accessibilityLabel="Fixed" />
      </Row>
      <SegmentedButton accessibilityLabel="Palette" fullWidth>
        {['Emotes', 'GIFs'].map((label, at) => (
          <SegmentedButtonOption
            key={label}
            label={label}
            checked={chosen === at}
            onChange={() => setChosen(at)}
          />
        ))}
      </SegmentedButton>
      <Select
        value={size}
        options={SIZES}
        onValueChange={setSize}
        accessibilityLabel="Text size"
        testID="size"
      />
      <Row>
        <FormTag label="English" accessibilityLabel="Remove language filter English" />
        <FormTag label="speedrun" />
      </Row>
    </Layout>
  );
}

function Sliders() {
  // Starts inside the range of 0 to 255. Reset writes 0 from outside the slider, which shows that
  // the thumb follows its value and not just the finger. The disabled slider keeps 3, as its
  // callback stores nothing.
  const [value, setValue] = useState(120);
  return (
    <Layout background="backgroundBase" padding="s0200" borderRadius="large">
      <CoreText tabularNums>Red {value}</CoreText>
      <Range
        value={value}
        min={0}
        max={255}
        step={1}
        onValueChange={setValue}
        accessibilityLabel="Red"
        testID="red"
      />
      <Button size="small" variant="secondary" onPress={() => setValue(0)}>
        Reset
      </Button>
      <Range value={3} min={0} max={10} onValueChange={() => {}} disabled accessibilityLabel="Off" />
    </Layout>
  );
}

/**
 * Each row has its own active tab, so the two rows of the specimen move independently.
 */
function TabRow(props: Partial<Parameters<typeof Tabs>[0]>) {
  // Starts on the second tab, "Live".
  const [active, setActive] = useState(1);
  // The spread comes last, so a caller can replace even activeIndex and onChange, and would then
  // have to keep the state itself.
  return <Tabs tabs={TABS} activeIndex={active} onChange={setActive} {...props} />;
}

export default {
  Controls: () => <Choices />,
  CheckBox: () => <CheckBox checked label="Share what moderators note about viewers with other channels" />,
  Range: () => <Sliders />,
  Tabs: () => (
    <>
      <Layout background="backgroundBase">
        <TabRow />
      </Layout>
      <View style={{ backgroundColor: 'rgba(0, 0, 0, 0.7)' }}>
        <TabRow size="large" variant="overlay" alignment="left" />
      </View>
    </>
  ),
  // The first title is longer than its 200-point box and has custom timing. The second is a short
  // word with the default settings, for the case where the text fits.
  Marquee: () => (
    <Layout background="backgroundBase" padding="s0200" borderRadius="large" gap="s0100">
      <View style={{ width: 200 }}>
        <Marquee speedPtPerSec={60} loopGapRatio={0.25} initialDelayMs={300} testID="marquee">
          <Title size="title" numberOfLines={1}>
            An all-time record of the community
          </Title>
        </Marquee>
      </View>
      <Marquee>
        <Title size="title">Short</Title>
      </Marquee>
    </Layout>
  ),
  // One title with type and weight set, and one centred in a muted colour, so that alignment can
  // be compared while the words come in.
  AnimatedTitle: () => (
    <Layout background="backgroundBase" padding="s0200" borderRadius="large" gap="s0100">
      <AnimatedTitle type="title" bold>
        The words rise one by one
      </AnimatedTitle>
      <AnimatedTitle textAlign="center" color="alt-2">
        In the middle
      </AnimatedTitle>
    </Layout>
  ),
} satisfies Specimens;
