import { useCallback } from 'react';
import * as v from 'valibot';
import { createPortalEventHook } from './event-hook';

const SOCIAL_AUTH_SUCCESS = 'social-auth-success';
const SOCIAL_AUTH_ERROR = 'social-auth-error';
const UNEXPECTED_ERROR_CODE = 1000;

const optionalText = v.optional(v.string());

const successSchema = v.object({
  state: optionalText,
  code: optionalText,
  authProvider: optionalText,
  idToken: optionalText,
});

const errorSchema = v.object({
  message: optionalText,
  code: v.union([v.number(), v.string()]),
  authProvider: v.string(),
});

export type SocialAuthSuccess = v.InferOutput<typeof successSchema>;
export type SocialAuthError = v.InferOutput<typeof errorSchema> & { errorCode: number | string };

const useSocialAuthSuccess = createPortalEventHook(SOCIAL_AUTH_SUCCESS, successSchema);
const useSocialAuthError = createPortalEventHook(SOCIAL_AUTH_ERROR, errorSchema);

/** Listens for the result of a social sign-in, which the app runs for the page. */
export function useSocialAuthListeners({
  onSuccess,
  onError,
}: {
  onSuccess(result: SocialAuthSuccess): void;
  onError(error: SocialAuthError): void;
}): void {
  useSocialAuthSuccess(onSuccess);
  useSocialAuthError(
    useCallback((error) => onError({ ...error, errorCode: error.code || UNEXPECTED_ERROR_CODE }), [onError]),
  );
}
