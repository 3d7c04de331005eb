import { bindHostModule } from './binding';

/** Ways to share that only the phone has. */
export const hostShare = bindHostModule({
  name: 'VexoraRNShare',
  methods: ['sendViaWhisper'],
  substitute: { sendViaWhisper(_url: string): void {} },
});
