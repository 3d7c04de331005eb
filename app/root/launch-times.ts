import { findHostModule } from '#app/host';
import { setAppLaunchTime, setScriptHostStartTime } from '#app/platform';

/** Stores one of the host's launch times, if the host provides it. */
function install(method: string, store: (epochMs: number) => void): number | undefined {
  const host = findHostModule('VexoraAppLaunch');
  const read = host?.[method];
  const time: unknown = typeof read === 'function' ? read.call(host) : undefined;
  if (typeof time !== 'number' || !(time > 0)) return undefined;
  store(time);
  return time;
}

export const installAppLaunchTime = () => install('getAppInitStartTime', setAppLaunchTime);
export const installScriptHostStartTime = () => install('getScriptHostStartTime', setScriptHostStartTime);
