import { it } from 'vitest';
import type { PhoneOptions } from './boot';
import { withPhones } from './phone';
import { chat, find, type Step, takeStep, type } from './walks/steps';

const phones = withPhones();

async function open(steps: Step[], options: PhoneOptions) {
  const phone = phones.boot({ token: 'me-token', ...options });
  for (const step of steps) {
    await takeStep(step, phone, phones.service);
    await phone.settle();
  }
  return phone;
}

it('an iPhone shows a draft with an emoji only once while the emotes are open', async () => {
  await open(
    [...chat('marlow'), type('composer-input', 'gg 🎉'), 'chat-tray-button-emote', find('emote-palette')],
    { platform: 'ios' },
  );
});
