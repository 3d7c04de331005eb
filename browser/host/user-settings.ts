import { playHostModule } from './registry';

const PREFIX = 'host-settings/';

export function playUserSettings(): void {
  playHostModule('VexoraUserSettingsModule', {
    getSetting: (key: string) => localStorage.getItem(PREFIX + key),
    setSetting: async (key: string, text: string) => localStorage.setItem(PREFIX + key, text),
  });
}
