/** Phone verification without its screens. The web pages use it too, so nothing here may load react-native. */
export {
  type PhoneNumberErrorCode,
  phoneNumberConfirmed,
  phoneNumberOtpSent,
  UPDATE_PHONE_NUMBER_CONFIRMATION_MUTATION,
  UPDATE_PHONE_NUMBER_MUTATION,
} from './mutations';
export { OTP_LENGTH, sanitizeOtp } from './otp';
