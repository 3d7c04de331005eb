// @vitest-environment node
import { expect, it } from 'vitest';
import { unlimitedTextsIn } from './check-text-sizes';

it('unlimitedTextsIn finds the texts and fields without a limit of their own or of a text around them', () => {
  const code = `<>
    <Text>grows</Text>
    <Animated.Text {...rest}>grows</Animated.Text>
    <TextInput value="grows" />
    <Text maxFontSizeMultiplier={2}>one <Text style={bold}>two</Text></Text>
    <Avatar initial={<Text allowFontScaling={false}>A</Text>} />
    <CoreText><Text>nested</Text></CoreText>
  </>`;
  expect(unlimitedTextsIn(code)).toEqual([2, 3, 4]);
});
