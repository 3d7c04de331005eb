/*
 * Stages the animated components with buttons that restart, pause or change them. Each stateful
 * demo is its own component holding local state, and the exported entries point to it directly.
 * Two ways of driving an animation appear: changing a prop on a mounted component, and changing a
 * React key to mount a fresh one.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { BounceLoop, Button, CountUpNumber, DotTabsBar, IconGift, Layout } from '#app/components';
import { ConfettiOverlay } from '#app/components/confetti';
import { LottieView, useLocalizedLottie } from '#app/components/lottie';
import { RINGS } from '../art/rings';
import { Row, type Specimens } from '../specimen';

const SQUARE = { width: 100, height: 100 };
/**
 * Held at module level, so the filter array keeps one identity across renders.
 */
const GREEN_OUTER_RING = [{ keypath: 'Outer', color: '#00c853' }];

function Lottie() {
  const { source } = useLocalizedLottie(RINGS);
  const [playing, setPlaying] = useState(true);
  const [isTinted, setTinted] = useState(true);
  // This return has to stay below the hooks, since React needs the same hooks in the same order on
  // each render. Until there is a source, nothing is drawn, buttons included.
  if (!source) return null;
  return (
    <Row>
      <LottieView source={source} style={SQUARE} testID="lottie-once" />
      <LottieView
        source={source}
        loop
        playing={playing}
        colorFilters={isTinted ? GREEN_OUTER_RING : undefined}
        style={SQUARE}
        testID="lottie-loop"
      />
      <View style={{ gap: 8 }}>
        {/* The key makes it another button, which takes a press at once. */}
        <Button key={String(playing)} onPress={() => setPlaying(!playing)}>
          {playing ? 'Pause' : 'Play'}
        </Button>
        <Button onPress={() => setTinted(!isTinted)}>Tint</Button>
      </View>
    </Row>
  );
}

/**
 * The run number is the key of the first overlay: going from 0 to 1 unmounts the old one and
 * mounts a new one, which starts from the beginning. The second overlay has no key and runs
 * endlessly, unaffected by the button.
 */
function Confetti() {
  const [run, setRun] = useState(0);
  return (
    <>
      <Layout background="backgroundBase" borderRadius="small">
        <View style={{ height: 120, alignItems: 'center', justifyContent: 'center' }}>
          <Button onPress={() => setRun(run + 1)}>Again</Button>
          <ConfettiOverlay key={run} confettiCount={50} />
        </View>
      </Layout>
      <Layout background="backgroundBase" borderRadius="small">
        <View style={{ height: 200 }}>
          <ConfettiOverlay confettiCount={30} infinite colors={['#00c853', '#40c4ff']} testID="endless" />
        </View>
      </Layout>
    </>
  );
}

/**
 * The first press moves the value from 250 to 1250. The formatter rounds to whole numbers, so
 * fractional values on the way would not show decimals.
 */
function Counter() {
  const [value, setValue] = useState(250);
  return (
    <Layout flexDirection="row" alignItems="center" gap="s0200" background="backgroundBase" padding="s0100">
      <Button onPress={() => setValue(value + 1000)}>Add 1000</Button>
      <CountUpNumber value={value} formatValue={(shown) => shown.toFixed(0)} style={{ fontSize: 32 }} />
    </Layout>
  );
}

/**
 * Indexes count from zero while the spoken labels count from one: the initial index 1 is read as
 * "Page 2" of four.
 */
function Dots() {
  const [index, setIndex] = useState(1);
  return (
    <DotTabsBar
      length={4}
      currentIndex={index}
      onDotTabClicked={setIndex}
      dotAccessibilityLabel={(dot) => `Page ${dot + 1}`}
    />
  );
}

export default {
  LottieView: Lottie,
  ConfettiOverlay: Confetti,
  BounceLoop: () => (
    <Row>
      <BounceLoop testID="bouncing">
        <IconGift size={40} fillColor="fillBrand" />
      </BounceLoop>
      <BounceLoop paused>
        <IconGift size={40} fillColor="textAlt2" />
      </BounceLoop>
    </Row>
  ),
  CountUpNumber: Counter,
  DotTabsBar: Dots,
} satisfies Specimens;
