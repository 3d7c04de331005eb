import { bindHostModule } from './binding';

export class PreviewOtaUnavailableError extends Error {
  override name = 'PreviewOtaUnavailableError';

  constructor() {
    super('PREVIEW_OTA_UNAVAILABLE');
  }
}

/** The code of the host's error when the service refuses its login. */
export const PREVIEW_OTA_AUTHENTICATION_FAILURE_CODE = 'PREVIEW_OTA_AUTHENTICATION_FAILED';

interface PreviewOtaModule {
  /**
   * Resolves to the JSON document at the address, fetched with the host's own login. If the service refuses the login, the
   * rejection's `code` is "PREVIEW_OTA_AUTHENTICATION_FAILED".
   */
  fetchPreviewJson(url: string): Promise<unknown>;
}

export const createPreviewOtaNativeStub = (): PreviewOtaModule => ({
  fetchPreviewJson: () => Promise.reject(new PreviewOtaUnavailableError()),
});

/** The list of preview bundles, for staff builds. */
export const createPreviewOtaNativeController = (module?: object) =>
  bindHostModule<PreviewOtaModule>(
    {
      name: 'VexoraRNPreviewOtaModule',
      methods: { fetchPreviewJson: 'promise' },
      substitute: createPreviewOtaNativeStub(),
      adapter: (found) => (typeof found.fetchPreviewJson === 'function' ? found : null),
    },
    module && { module },
  );

export type PreviewOtaNativeController = ReturnType<typeof createPreviewOtaNativeController>;

export const previewOtaNative = createPreviewOtaNativeController();

/** Whether the host reported that the service refused its login. Only a code that it put on the error itself counts. */
export const isPreviewOtaAuthenticationFailure = (error: unknown): boolean =>
  typeof error === 'object' &&
  error !== null &&
  Object.getOwnPropertyDescriptor(error, 'code')?.value === PREVIEW_OTA_AUTHENTICATION_FAILURE_CODE;
