import { Button, CoreText, IconGift, Layout } from '#app/components';
import { TrayContainer } from '#app/components/trays';
import { noop } from '#app/platform';
import type { Specimens } from '../specimen';

const REWARDS = Array.from({ length: 12 }, (_, index) => `Reward ${index + 1}`);

export default {
  TrayContainer: () => (
    <>
      <TrayContainer
        title="A title that is far too long for the header of this tray"
        titleIcon={<IconGift size={20} fillColor="fillBrand" />}
        onClose={noop}
        footer={
          <Layout padding="s0100" background="backgroundAlt">
            <CoreText type="caption">The footer stays while the body scrolls.</CoreText>
          </Layout>
        }
      >
        <Layout gap="s0100">
          {REWARDS.map((reward) => (
            <Button key={reward} variant="secondary" onPress={noop}>
              {reward}
            </Button>
          ))}
        </Layout>
      </TrayContainer>
      <TrayContainer scrollable={false} hideTopBorder testID="short-tray">
        <CoreText>A short body makes a short tray.</CoreText>
      </TrayContainer>
    </>
  ),
} satisfies Specimens;
