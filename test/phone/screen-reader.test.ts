import { expect, it } from 'vitest';
import { withPhones } from './phone';
import { takeStep, theatre } from './walks/steps';

const phones = withPhones();

it('VoiceOver hides the player’s controls, and leaves the button above them alone', async () => {
  const phone = phones.boot({ platform: 'ios', token: 'me-token' });
  await takeStep(theatre('orla'), phone, phones.service);
  await phone.find('player-controls-tap-layer');
  phone.setScreenReader(true);
  await phone.pressByVoiceOver('Hide player controls');
  await phone.find('Show player controls');
  expect(phone.findAll('Play')).toEqual([]);
});
