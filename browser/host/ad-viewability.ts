import { addHostSwitches, playHostModule } from './registry';

declare global {
  interface VexoraHost {
    /** The latest signals of the ads' viewability sessions: the ad's key, the signal, its value. */
    adSignals: [adKey: string, signal: string, value?: unknown][];
  }
}

const KEPT = 200;

/** Measures nothing, and writes down what the app signals. */
export function playAdViewability(): void {
  const adSignals: VexoraHost['adSignals'] = [];
  function note(...signal: VexoraHost['adSignals'][number]): void {
    if (adSignals.push(signal) > KEPT) adSignals.shift();
  }
  playHostModule('VexoraAdViewability', {
    isMeasurementAvailable: async () => true,
    startSession(options: { adKey: string }) {
      note(options.adKey, 'session', options);
      return options.adKey;
    },
    signalImpression: (token: string) => note(token, 'impression'),
    signalMediaEvent: note,
    signalAdUserInteraction: note,
    finishSession: (token: string) => note(token, 'finish'),
  });
  addHostSwitches({ adSignals });
}
