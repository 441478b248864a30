/** The methods that may be sent without a token. */
export const noAuthMethods: readonly string[] = [
  'Quorvel.SchoolDetails',
  'Quorvel.PasswordEmailResetEnabled',
  'Quorvel.PasswordEmailResetRequest',
  'Quorvel.Login',
  'Quorvel.LoginFromIDP',
  'Quorvel.PasswordReset',
  'Quorvel.LoginFromMoodle',
  'Quorvel.PasswordResetRequest',
  'School.FromCode',
  'School.FromThirdPartyIdentifier',
];
