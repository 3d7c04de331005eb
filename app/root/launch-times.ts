import { bindHostModule } from '#app/host';
import { setAppLaunchTime, setScriptHostStartTime } from '#app/platform';

/** When the host began to start, in epoch milliseconds; 0 if unknown. */
const appLaunch = bindHostModule({
  name: 'VexoraAppLaunch',
  methods: { getAppInitStartTime: 'number', getScriptHostStartTime: 'number' },
  substitute: { getAppInitStartTime: (): number => 0, getScriptHostStartTime: (): number => 0 },
});

function install(read: () => number, store: (epochMs: number) => void): number | undefined {
  const time = read();
  if (!(time > 0)) return undefined;
  store(time);
  return time;
}

export const installAppLaunchTime = () => install(appLaunch.getAppInitStartTime, setAppLaunchTime);
export const installScriptHostStartTime = () =>
  install(appLaunch.getScriptHostStartTime, setScriptHostStartTime);
