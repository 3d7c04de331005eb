import { expect } from 'vitest';
import type { Service } from '../../../service';
import type { Phone } from '../phone';

/** One step of a walk. A string is a view to tap. */
export type Step = string | ((phone: Phone, service: Service) => unknown);

export const takeStep = (step: Step, phone: Phone, service: Service) =>
  typeof step === 'string' ? phone.tap(step) : step(phone, service);

export const start =
  (surface: string, props?: object): Step =>
  (phone) =>
    phone.start(surface, props);
export const find =
  (query: string): Step =>
  (phone) =>
    phone.find(query);
export const see =
  (text: string): Step =>
  (phone) =>
    phone.see(text);
export const hear =
  (text: string): Step =>
  (phone) =>
    phone.hear(text);
export const type =
  (query: string, text: string): Step =>
  (phone) =>
    phone.type(query, text);
export const drag =
  (query: string, distance: number): Step =>
  (phone) =>
    phone.drag(query, distance);
export const hold =
  (query: string, awaited: string): Step =>
  (phone) =>
    phone.hold(query, awaited);
/**
 * Presses a button as a screen reader does. For one whose text has just changed, such as a price that arrives: it ignores
 * a finger for a moment.
 */
export const press =
  (query: string): Step =>
  async (phone) =>
    phone.emit(await phone.find(query), 'topClick', {});
/** Presses a switch. A native one handles its own touches, and reports only the change. */
export const switchOn =
  (query: string): Step =>
  async (phone) =>
    phone.emit(await phone.find(query), 'topChange', { value: true });
export const seeKeyboard: Step = (phone) => phone.until(() => expect(phone.isKeyboardOpen()).toBe(true));
export const gone =
  (query: string): Step =>
  (phone) =>
    phone.until(() => expect(phone.findAll(query).length, query).toBe(0));

/** Takes `step` with the player's controls shown. A screen reader is on meanwhile, so that they can't auto-hide. */
export const withControls =
  (step: Step, tapLayer = 'player-controls-tap-layer'): Step =>
  async (phone, service) => {
    await phone.find(tapLayer);
    phone.setScreenReader(true);
    await phone.settle();
    const layer = await phone.find(tapLayer);
    if (phone.findAll('Show player controls').includes(layer)) {
      if (layer.props.accessibilityActions)
        phone.emit(layer, 'topAccessibilityAction', { actionName: 'activate' });
      else await phone.tap(tapLayer);
    }
    await takeStep(step, phone, service);
    phone.setScreenReader(false);
  };

export const control =
  (name: string, args: Record<string, unknown>): Step =>
  (_phone, service) =>
    service.control(name, args);
export const setFlags = (flags: Record<string, unknown>) => control('set-flags', flags);
export const say = (channel: string, login = 'noor') =>
  control('chat-say', { channel, login, text: 'apples for sale' });
/** Waits for the phone's subscription: a push sent before it never arrives. */
export const listensTo =
  (topic: string): Step =>
  (phone, service) =>
    phone.until(() => expect(JSON.stringify(service.control('push-listeners'))).toContain(topic));
export const readsChat =
  (channel: string): Step =>
  (phone, service) =>
    phone.until(() => expect(service.control('chat-readers', { channel })).toBe(1));

export const feed = start('VexoraRNFeed');
export const theatre = (channelLogin: string) => start('VexoraRNTheatre', { channelLogin });
export const chat = (channel: string) => [theatre(channel), find('chat-connected-line')];

/** Pulls the live list down, and expects the stories shelf to push the tabs down. */
export async function unfoldStories(phone: Phone): Promise<void> {
  await phone.drag('feed-stream-orla', 100);
  const tabs = await phone.find('feed-tabs-row');
  await phone.until(() => expect(tabs.closest((view) => view.shownTop > 100)).toBeDefined());
}
