import { findHostModule } from '#app/host';
import { setAppLaunchTime, setScriptHostStartTime } from '#app/platform';

/** Asks the host for one of its start times and keeps it; a host that can't tell leaves it unset. */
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
