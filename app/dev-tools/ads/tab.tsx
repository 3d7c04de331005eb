import { create } from 'zustand';
import { usePlatform } from '#app/platform';
import { useStorage } from '#app/storage';
import { ActionButton, Heading, Note, Separator, StatusLine, TabScroll } from '../controls';
import { fakeAdsDeviceIdOverride } from '../overrides';
import { TEST_CHANNEL } from '../test-accounts';
import { FakeAdsToggle } from './fake-ads-toggle';
import { type AdPosition, forceDisplayAd } from './force-display-ad';

const POSITIONS: readonly { position: AdPosition; label: string; detail: string }[] = [
  { position: 'lowerThird', label: 'Force a lower third', detail: 'Under the player' },
  { position: 'leftThird', label: 'Force a left third', detail: 'Beside the video, in landscape' },
];

/** The state of a forced request. Kept outside the tab, so that reopening the panel still shows it as pending. */
const useForcedRequest = create(() => ({ isPending: false, status: '' }));

/** Switches test ads on, and forces a display ad into the open theatre. */
export function AdsTab() {
  const platform = usePlatform();
  const fakeAds = useStorage(fakeAdsDeviceIdOverride);
  const { isPending, status } = useForcedRequest();

  async function force(position: AdPosition): Promise<void> {
    useForcedRequest.setState({ isPending: true, status: `Requesting ${position} from Tessary…` });
    const outcome = await forceDisplayAd(position, platform).catch(
      (error: unknown) => `Tessary: request failed — ${String(error)}`,
    );
    useForcedRequest.setState({ isPending: false, status: outcome });
  }

  return (
    <TabScroll testID="dev-tools-ads" footer={<StatusLine text={status} testID="dev-tools-ads-status" />}>
      <Heading>Test ads</Heading>
      <FakeAdsToggle
        on={fakeAds.value}
        onToggle={() => fakeAds.setValue(!fakeAds.value)}
        testID="dev-tools-ads-fake-ads"
      />
      <Note>Applies to the next display, feed and headliner requests.</Note>
      <Separator />
      <Heading>Stream display ads</Heading>
      <Note>{`Requests a test ad for the open theatre's channel, or else for ${TEST_CHANNEL.login}.`}</Note>
      {POSITIONS.map(({ position, ...texts }) => (
        <ActionButton
          key={position}
          {...texts}
          disabled={isPending}
          onPress={() => void force(position)}
          testID={`dev-tools-ads-${position}`}
        />
      ))}
    </TabScroll>
  );
}
