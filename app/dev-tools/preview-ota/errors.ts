/**
 * Names the ways in which loading or installing a preview bundle can fail, and reduces them to the
 * few failures that the panel tells apart. An OtaError carries its code as message and as a typed
 * field, with the original error as cause. An error that already has a code keeps it through outer
 * catches, so the code given closest to the fault wins.
 */
export type OtaErrorCode =
  | 'MANIFEST_FETCH_FAILED'
  | 'MANIFEST_INVALID'
  | 'RELEASE_FETCH_FAILED'
  | 'RELEASE_INVALID'
  | 'METADATA_FETCH_FAILED'
  | 'METADATA_INVALID'
  | 'INSTALL_SPEC_INVALID'
  | 'INSTALL_FAILED'
  | 'INSTALL_REJECTED'
  | 'AUTHENTICATION_FAILED'
  | 'FINGERPRINT_UNAVAILABLE'
  | 'UPDATER_UNAVAILABLE'
  | 'UNEXPECTED';

export type PreviewFailure = 'authentication' | 'unavailable' | 'install' | 'invalid-response';

export class OtaError extends Error {
  override name = 'OtaError';
  readonly code: OtaErrorCode;

  constructor(code: OtaErrorCode, cause?: unknown) {
    super(code, { cause });
    this.code = code;
  }
}

/** Gives an error a code, unless it has one. */
export const toOtaError = (error: unknown, code: OtaErrorCode = 'UNEXPECTED'): OtaError =>
  error instanceof OtaError ? error : new OtaError(code, error);

/**
 * Codes missing here, those of failed fetches included, end up as 'invalid-response'.
 */
const FAILURES: Partial<Record<OtaErrorCode, PreviewFailure>> = {
  AUTHENTICATION_FAILED: 'authentication',
  FINGERPRINT_UNAVAILABLE: 'unavailable',
  UPDATER_UNAVAILABLE: 'unavailable',
  INSTALL_FAILED: 'install',
  INSTALL_REJECTED: 'install',
};

export const previewFailureForCode = (code: OtaErrorCode): PreviewFailure =>
  FAILURES[code] ?? 'invalid-response';
