export type VerifyKind = 'phone' | 'email';

/** What the viewer must verify to lift an account restriction; null when verifying doesn't help. */
export function verifyKindForReason(reason: string): VerifyKind | null {
  if (reason === 'REQUIRE_VERIFIED_PHONE_NUMBER' || reason === 'VERIFIED_PHONE_NUMBER_ONLY') return 'phone';
  return reason === 'VERIFIED_EMAIL_ONLY' || reason === 'VERIFIED_ONLY' ? 'email' : null;
}
