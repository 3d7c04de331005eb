import { bindHostModule } from './binding';

/** Asks viewers in the app how they like it. */
export const sprig = bindHostModule({
  name: 'VexoraRNSprig',
  methods: ['trackEventForSurvey'],
  substitute: { trackEventForSurvey(_event: string, _properties?: Record<string, string>) {} },
});
