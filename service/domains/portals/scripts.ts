/** Stand-ins for the card-payment and wallet scripts. They lie under /wv/, where `portal-fault` reaches. */
export const PAYMENT_SCRIPTS = [
  {
    setting: 'recurly_script_url',
    path: '/wv/scripts/card-payments.js',
    source: 'window.recurly = { version: "4-stand-in" };',
  },
  {
    setting: 'apple_pay_sdk_url',
    path: '/wv/scripts/wallet.js',
    source: '// The pages only wait for this script to load.',
  },
];
