import { expect, it } from 'vitest';
import { withPhones } from './phone';
import { find, readsChat, say, takeStep, theatre } from './walks/steps';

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

it('VoiceOver offers only actions that have a name in the viewer’s language', async () => {
  const phone = phones.boot({ platform: 'ios', token: 'me-token' });
  phone.start('VexoraRNTheatre', { channelLogin: 'orla' });
  await phone.find('player-controls-tap-layer');
  phone.setScreenReader(true);
  for (const step of [readsChat('orla'), say('orla'), find('chat-message'), 'chat-settings-button'])
    await takeStep(step, phone, phones.service);
  await phone.find('chat-settings');
  const actions = [...phone.root.subtree()].flatMap(({ props }) => props.accessibilityActions ?? []);
  expect(actions).toContainEqual({ name: 'reply', label: 'Reply' });
  expect(actions.filter((action) => !(action as { label?: string }).label)).toEqual([]);
});
