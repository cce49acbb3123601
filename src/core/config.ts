/** Addresses and settings of one deployment, read from `config.json` when the application starts. */
export interface AppConfig {
  application: {
    /** REST API */
    BASE_API_URL: string;
    /** legacy web-forms service */
    WEBSERVICE_BASE_URL: string;
    /** serverless service */
    BASE_SLS_URL: string;
    /** legacy application site */
    BASE_APP_URL: string;
    /** public address of this application */
    BASE_FRONT_URL: string;
    /** address of this application in development */
    LOCAL_FRONT: string;
    /**
     * origin of the authoring tool, without a path or final slash, because messages are compared with exactly
     * this text
     */
    BASE_KORDEX_URL: string;
  };
  s3: {
    BASE_BUCKET_URL: string;
    AVATAR_BUCKET_URL: string;
    THEME_BUCKET_URL: string;
  };
  signIn: {
    /** id and secret that identify this application to the service */
    clientId: string;
    clientSecret: string;
    /**
     * addresses for signing in with an account of these providers; without an address, the provider is not
     * offered
     */
    googleAuthorizationUrl?: string;
    GOOGLE_CLIENT_ID?: string;
    /** address of the provider's sign-in pages; the id of the company's directory is added to it */
    microsoftAuthorityUrl?: string;
    /** service that answers with the caller's public IP address */
    ipEchoUrl: string;
    /**
     * outside origins that may receive a sign-in key; the application's own hosts receive keys only at
     * `/#/login`
     */
    trustedRedirectOrigins: string[];
  };
  /**
   * the public video site: script of its player, address of embedded players, and address of preview pictures
   */
  publicVideos?: { scriptAddress: string; embedAddress: string; pictureAddress?: string };
  /** address of embedded Microsoft Stream videos */
  microsoftStreamAddress?: string;
  /** page-view service */
  pageViews?: { url: string; propertyId: string };
  /** the professional network's address, and the id under which certificates are issued there */
  linkedin?: { url: string; organizationId: string };
  /** product-analytics service */
  productAnalytics?: { url: string; projectToken: string };
  /** for each company, the track that shows its administrators what the platform can do */
  sampleTracks?: Record<string, { competitionId: number; trackId: number }>;
  /** page that an environment's forum shows */
  forumPageAddress?: string;
  /** our pages for administrators; a page without an address is not offered */
  helpPortalAddress?: string;
  feedbackPortalAddress?: string;
  /** article about the addresses that a company's firewall must allow for games */
  firewallArticleAddress?: string;
  /** article about pictures for avatar items */
  spriteArticleAddress?: string;
  /** article about the parts of the interface that use a company's colours */
  colorsArticleAddress?: string;
  /** article about tracks that are drawn as maps */
  trackMapsArticleAddress?: string;
  /** articles about the charts of a company, and about those of an environment */
  overviewArticleAddress?: string;
  performanceArticleAddress?: string;
  /** article about themes */
  themesArticleAddress?: string;
  /** article about how individual goals are counted */
  goalArticleAddress?: string;
  /** articles about importing data, and about the fields that each import needs */
  importQueueArticleAddress?: string;
  importFieldsArticleAddress?: string;
  /**
   * articles about registering an application at the company's identity provider, and about connecting its
   * directory
   */
  azureArticleAddress?: string;
  directoryArticleAddress?: string;
  /** article about finding the course provider's tokens */
  courseTokensArticleAddress?: string;
  /** the platform that trains administrators; our back end signs them in there */
  trainingPortal?: { signOnAddress: string; webAppAddress: string };
  /** services that compress and convert files; one without an address is not offered */
  fileServices?: { compressionAddress?: string; pdfConversionAddress?: string };
  /** chat with our support, for companies with a token in their settings */
  supportChat?: { scriptAddress: string };
  /** chat between some companies and their own people; `widgetCodes` holds a code for each company */
  companyChat?: { address: string; widgetCodes: Record<string, string> };
  /** tool that translates texts into sign language, for companies that have switched it on */
  signLanguage?: { pluginAddress: string; applicationAddress: string };
  /** survey of the administrators' satisfaction */
  npsSurvey?: { scriptAddress: string; accountToken: string };
  /**
   * encrypts the addresses of courses and files that open on companies' own domains; without a passphrase,
   * files open there at their plain address
   */
  courseAddressPassphrase?: string;
  /** further origins from which the course window may show courses */
  courseOrigins?: string[];
  /**
   * origins of companies' own domains and of the mobile app; tracks drawn as maps exchange messages only with
   * the application's origins
   */
  companyOrigins?: string[];
  /** domain of our own hosts; all other hosts belong to companies */
  productDomain: string;
  /** domain of our team's e-mail addresses */
  productMailDomain: string;
  /** id of the only company that may use this build; empty for all companies */
  exclusiveAppCustomerId: string;
  /** companies whose list of environments is sorted by progress; by default `keltrin` */
  progressOrderedPickerCustomers?: string[];
  /** environments with an animated background; by default one of `pelvano` and one of `tavrine` */
  particlesBackgroundEnvironments?: [customerId: string, competitionId: number][];
  /** companies that may offer courses of an external provider; none by default */
  courseProviderCustomers?: string[];
  /**
   * settings of `InstanceDealerExport`, a screen for the company `marelto` only: names of its dealer groups,
   * and ids of its classroom module and its exam
   */
  dealerExport?: { dealers: string[]; rodadaPresencialId: number; rodadaProvaoId: number };
}

let config: AppConfig | undefined;

export function setAppConfig(value: AppConfig) {
  config = value;
}

export function appConfig(): AppConfig {
  if (!config) throw new Error('The configuration is not loaded yet.');
  return config;
}

declare global {
  interface Window {
    /** request for `config.json` that `index.html` sends before the scripts have arrived, to save time */
    configResponse?: Promise<Response>;
  }
}

/** Fields that every deployment needs. An empty text counts as present. */
const REQUIRED_FIELDS = [
  'application.BASE_API_URL',
  'application.WEBSERVICE_BASE_URL',
  'application.BASE_SLS_URL',
  'application.BASE_APP_URL',
  'application.BASE_FRONT_URL',
  'application.LOCAL_FRONT',
  'application.BASE_KORDEX_URL',
  's3.BASE_BUCKET_URL',
  's3.AVATAR_BUCKET_URL',
  's3.THEME_BUCKET_URL',
  'signIn.clientId',
  'signIn.clientSecret',
  'signIn.ipEchoUrl',
  'signIn.trustedRedirectOrigins',
  'productDomain',
  'productMailDomain',
  'exclusiveAppCustomerId',
];

export async function loadAppConfig(address = 'config.json'): Promise<void> {
  // Browsers must ask for a new configuration. If the server sends no caching rules, they could otherwise use
  // an old one for days.
  const options: RequestInit = { cache: 'no-cache', signal: AbortSignal.timeout(60_000) };
  const response = await (window.configResponse ?? fetch(address, options));
  if (!response.ok) throw new Error(`config.json returned ${response.status}`);
  const value: AppConfig = await response.json().catch((error: Error) => {
    throw new Error(`config.json: ${error.message}`);
  });
  for (const field of REQUIRED_FIELDS) {
    const found = field.split('.').reduce<unknown>((part, name) => Object(part)[name], value);
    if (found === undefined) console.error(`config.json: ${field} is missing`);
  }
  setAppConfig(value);
}
