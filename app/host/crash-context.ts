import { bindHostModule } from './binding';

/** Values that the host attaches to a crash outside the script layer. */
export const hostCrashContext = bindHostModule({
  name: 'VexoraCrashContext',
  methods: { setValue: 'nothing', flush: 'nothing' },
  substitute: { setValue(_key: string, _value: string) {}, flush() {} },
});
