/** What a deployment decides when it builds the client; `QUORVEL_SETTINGS` of the build holds the values that differ. */
export interface BuildSettings {
  /** The version that is reported to the school server and that names the language files' cached copies. */
  version: string;
  /** The source revision that the build was made from, 40 hex digits. */
  gitSha: string;
  /** Where a school code is turned into the address of its school server. */
  provisioningUrl: string;
  /** The domain under which the product's own school servers live; a code that leads elsewhere asks first. */
  productDomain: string;
  /** The address that developers know; the request layer puts the demo server's in its place. */
  developerServerUrl: string;
  /** The product's demo server. */
  demoServerUrl: string;
  /** The school server of a client that is opened on a developer's machine. */
  devAPIServer: string;
  /** What the three demo roles sign in with; the demo answers do not check it. */
  demoPassword: string;
  /** Where the web client is served; the phone app signs the system's browser in there for a video call. */
  webClientUrl: string;
  /** The maker's web site, linked from the demo page. */
  makerUrl: string;
  /** The app's page in the two app stores; an empty address shows no badge. */
  playStoreUrl: string;
  appStoreUrl: string;
  /** The push project; push messaging stays off while its key is empty. */
  push: {
    apiKey: string;
    authDomain: string;
    databaseURL: string;
    projectId: string;
    storageBucket: string;
    messagingSenderId: string;
    appId: string;
  };
}

declare const QUORVEL_SETTINGS: Partial<BuildSettings> | undefined;

const defaults: BuildSettings = {
  version: '6.2.41',
  gitSha: '0000000000000000000000000000000000000000',
  provisioningUrl: 'https://provisioning.quorvel.example/api/',
  productDomain: 'quorvel.example',
  developerServerUrl: 'https://developer.quorvel.example/api/',
  demoServerUrl: 'https://demo.quorvel.example/api/',
  devAPIServer: 'https://demo.quorvel.example/api/',
  demoPassword: 'demo-school',
  webClientUrl: 'https://app.quorvel.example/',
  makerUrl: 'https://www.brantle.example/',
  playStoreUrl: 'https://play.quorvel.example/',
  appStoreUrl: 'https://apps.quorvel.example/',
  push: {
    apiKey: '',
    authDomain: '',
    databaseURL: '',
    projectId: '',
    storageBucket: '',
    messagingSenderId: '',
    appId: '',
  },
};

export const buildSettings: BuildSettings = {
  ...defaults,
  ...(typeof QUORVEL_SETTINGS === 'undefined' ? {} : QUORVEL_SETTINGS),
};
