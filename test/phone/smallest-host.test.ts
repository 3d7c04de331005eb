import { expect, it } from 'vitest';
import { withPhones } from './phone';

/** The smallest host, in the order of work of `docs/host.md`. */
const phones = withPhones();

it('VexoraRN: a channel opens without any host module', async () => {
  const phone = phones.boot();
  phone.start('VexoraRN');

  await phone.tap('feed-stream-orla');
  await phone.see('Welcome to orla');
});

it('VexoraPrennicPlayerView: the URL leads to a playlist', async () => {
  const phone = phones.boot();
  phone.start('VexoraRN');

  const { pathname, search } = await phone.until(
    () => new URL(String(phone.findAll('VexoraPrennicPlayerView')[0]?.props.sourceUrl)),
  );
  // The stand-in service plays the host that the URL names.
  const playlist = await fetch(phones.service.origin + pathname + search);
  expect(await playlist.text()).toMatch(/^#EXTM3U/);
});

it("VexoraRNHostNavigation: a channel opens in the host's own screen, and closes", async () => {
  const screens: string[] = [];
  const show = (surface: string, initialProps?: object) => {
    screens.push(surface);
    phone.start(surface, initialProps);
  };
  const phone = phones.boot({
    hostModules: {
      VexoraRNHostNavigation: {
        // A native method must take all parameters of the contract.
        openChannel: (channelLogin: string) => show('VexoraRNTheatre', { channelLogin }),
        dismissTheatre: () => show('VexoraRNFeed'),
        // Without these two, the app doesn't listen to the module's events.
        addListener() {},
        removeListeners() {},
      },
    },
  });
  show('VexoraRNFeed');

  await phone.tap('feed-stream-pax');
  await phone.see('Welcome to pax');
  phone.call('RCTDeviceEventEmitter', 'emit', 'hardwareBackPress');
  await phone.find('feed-stream-pax');
  expect(screens).toEqual(['VexoraRNFeed', 'VexoraRNTheatre', 'VexoraRNFeed']);
});
