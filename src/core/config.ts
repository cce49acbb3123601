/** Addresses and settings of one deployment, read at start from `config.json` beside the page. */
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
    /** origin of the authoring tool, without a path or a slash behind it: it is told, and heard, by this text */
    BASE_KORDEX_URL: string;
  };
  s3: {
    BASE_BUCKET_URL: string;
    AVATAR_BUCKET_URL: string;
    THEME_BUCKET_URL: string;
  };
  signIn: {
    /** id and secret with which the service knows this application's browsers */
    clientId: string;
    clientSecret: string;
    /** where people sign in with an account of these providers; a provider without an address is not offered */
    googleAuthorizationUrl?: string;
    GOOGLE_CLIENT_ID?: string;
    /** the part that a company's tenant follows */
    microsoftAuthorityUrl?: string;
    /** answers with the caller's public address */
    ipEchoUrl: string;
    /** outside origins that may receive a sign-in key; those where the application runs get it at `/#/login` alone */
    trustedRedirectOrigins: string[];
  };
  /**
   * the public video site: its player's script, the pages that it frames, and where it has a picture of each video; left
   * out where there is none
   */
  publicVideos?: { scriptAddress: string; embedAddress: string; pictureAddress?: string };
  /** the pages in which Microsoft Stream shows its videos; left out where there are none */
  microsoftStreamAddress?: string;
  /** page-view service; left out where there is none */
  pageViews?: { url: string; propertyId: string };
  /** site of the professional network, and the id that issues certificates there; left out where there is none */
  linkedin?: { url: string; organizationId: string };
  /** product-analytics service; left out where there is none */
  productAnalytics?: { url: string; projectToken: string };
  /** by company: the track on which its administrators learn what the platform does */
  sampleTracks?: Record<string, { competitionId: number; trackId: number }>;
  /** page that the forum of an environment shows; left out where there is none */
  forumPageAddress?: string;
  /** pages of ours for administrators; what has no address is not offered */
  helpPortalAddress?: string;
  feedbackPortalAddress?: string;
  /** the article that lists what a company's firewall must let through for games */
  firewallArticleAddress?: string;
  /** the article that tells how the picture of an avatar's item is made */
  spriteArticleAddress?: string;
  /** the one that tells which elements wear which of a company's colours */
  colorsArticleAddress?: string;
  /** the one that tells how a track is drawn as a map */
  trackMapsArticleAddress?: string;
  /** those that explain the charts of the whole company, and those of one environment */
  overviewArticleAddress?: string;
  performanceArticleAddress?: string;
  /** the one that tells how a theme is made */
  themesArticleAddress?: string;
  /** the one that tells how individual goals are counted */
  goalArticleAddress?: string;
  /** the articles on how data is imported, and which fields each type of import needs */
  importQueueArticleAddress?: string;
  importFieldsArticleAddress?: string;
  /** how a company sets up an application of its own at its accounts' provider, and a way to its directory */
  azureArticleAddress?: string;
  directoryArticleAddress?: string;
  /** where the tokens of the course provider are found */
  courseTokensArticleAddress?: string;
  /** the platform on which we train administrators; our back end signs them in there */
  trainingPortal?: { signOnAddress: string; webAppAddress: string };
  /** our back end's help with files: what has no address is not offered */
  fileServices?: { compressionAddress?: string; pdfConversionAddress?: string };
  /** the chat with our support, for companies whose settings hold a token */
  supportChat?: { scriptAddress: string };
  /** a chat that single companies have with their own people: the code of each company's widget */
  companyChat?: { address: string; widgetCodes: Record<string, string> };
  /** shows texts in sign language, for companies that have switched it on */
  signLanguage?: { pluginAddress: string; applicationAddress: string };
  /** asks administrators how satisfied they are */
  npsSurvey?: { scriptAddress: string; accountToken: string };
  /**
   * wraps the addresses that the course window is given on companies' own hosts; without it pages open there without that
   * window
   */
  courseAddressPassphrase?: string;
  /** outside origins whose courses run in the course window, beside the file store's and this application's own */
  courseOrigins?: string[];
  /**
   * where the application runs beside its public address: companies' own hosts, and the mobile shell's. Maps read
   * this list in the file store's copy of this file, and speak with no other site
   */
  companyOrigins?: string[];
  /** ending of the hosts that are ours; on any other host an instance has its own domain */
  productDomain: string;
  /** mail domain of our own team */
  productMailDomain: string;
  /** ties a build to one instance; empty for everybody */
  exclusiveAppCustomerId: string;
  /** companies whose people choose among their environments by progress; `keltrin` when left out */
  progressOrderedPickerCustomers?: string[];
  /** environments with a moving background; when left out, one of `pelvano` and one of `tavrine` */
  particlesBackgroundEnvironments?: [customerId: string, competitionId: number][];
  /** companies that may offer courses of the outside course provider; none when left out */
  courseProviderCustomers?: string[];
  /** what `marelto` exports by dealer group: their names, and the ids of its module in person and of its exam */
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

export async function loadAppConfig(address = 'config.json'): Promise<void> {
  // Servers that say nothing of caching would leave a browser with the old one for days.
  const response = await fetch(address, { cache: 'no-cache', signal: AbortSignal.timeout(60_000) });
  if (!response.ok) throw new Error(`config.json answered ${response.status}`);
  setAppConfig((await response.json()) as AppConfig);
}
