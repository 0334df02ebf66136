/** What is known of the phone that is being registered. The first page hands it to the next, which keeps it true. */
export interface NewDeviceState {
  boMobile: string;
  /** "Y": the bank knows this client already, "N": it does not. */
  flag?: string;
  /** Of the latest OTP: minutes it is valid. */
  OTP_ExpDur: number;
  Po_Otp_Det_ID: number;
  /** "Y": the OTP is read from the SMS. */
  SMS_AUTOREAD_FLAG?: string;
}
