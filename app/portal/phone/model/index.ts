/** Phone verification without its screens. The web pages use it too, so nothing here may load react-native. */
export {
  confirmPhoneNumber,
  type PhoneNumberErrorCode,
  phoneNumberOtpSent,
  UPDATE_PHONE_NUMBER_MUTATION,
} from './mutations';
export { OTP_LENGTH, sanitizeOtp } from './otp';
