import { bindHostModule } from './binding';

/** Tells the host that five minutes of video have played since the app started. */
export const hostAppStartFiveMinutePlay = bindHostModule({
  name: 'VexoraRNFiveMinutePlay',
  methods: { recordFiveMinutePlay: 'nothing' },
  substitute: { recordFiveMinutePlay() {} },
});
