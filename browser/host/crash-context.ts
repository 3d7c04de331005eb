import { addHostSwitches, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** What the host would attach to a crash report now. */
    crashContext: Record<string, string>;
  }
}

export function playCrashContext(): void {
  const crashContext: Record<string, string> = {};
  playHostModule('VexoraCrashContext', {
    setValue(key: string, value: string) {
      crashContext[key] = value;
    },
  });
  addHostSwitches({ crashContext });
}
