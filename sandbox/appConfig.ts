/*
 * Builds the application's configuration from two inputs: the base addresses in `origins`, and the
 * simulated world. Nearly all services share the sandbox's own origin and differ only in path,
 * while stored files and the authoring tool have origins of their own. The world supplies the
 * sign-in client and the host names of companies. Two helpers derive the platform's main address
 * and the companies' addresses. The main address is a default parameter, so a caller can pass
 * another one without touching the rest.
 */
import type { AppConfig } from '../src/core/config';
import type { Origins } from './kit/origins';
import { MARELTO_DEALERS } from './seed/dealers';
import { findByHost } from './world/instance';
import type { World } from './world/world';

/** Returns the platform's main address, even if the request came to a company's own host name. */
function frontAt({ own }: Origins, world: World): string {
  const { host, port } = new URL(own);
  return findByHost(world.instances, host) ? `http://localhost:${port}` : own;
}

/** Addresses at which companies with their own host are served on this machine. */
const companyOriginsAt = ({ own }: Origins, { instances }: World) => {
  // `protocol` keeps its colon, as in `http:`, which is why the template below adds only the
  // slashes.
  const { protocol, port } = new URL(own);
  const hosts = instances.flatMap(({ hosts }) => hosts).filter((host) => host.endsWith(':*'));
  return hosts.map((host) => `${protocol}//${host.replace('*', port)}`);
};

/**
 * Creates the application's configuration, so that the application sends its requests to the simulated back
 * end at `origins`.
 */
export function appConfigFor(world: World, origins: Origins, front = frontAt(origins, world)): AppConfig {
  // `own` is renamed because it prefixes most of the addresses below; `files` serves only the
  // buckets, and `authoring` only the authoring tool.
  const { own: origin, files, authoring } = origins;
  // The sign-in client is read from the world rather than repeated here, so the two can't drift
  // apart.
  const { browser_client } = world;
  return {
    application: {
      BASE_API_URL: `${origin}/api`,
      WEBSERVICE_BASE_URL: `${origin}/ws`,
      BASE_SLS_URL: `${origin}/sls`,
      BASE_APP_URL: `${origin}/app`,
      BASE_FRONT_URL: front,
      LOCAL_FRONT: front,
      BASE_KORDEX_URL: authoring,
    },
    s3: {
      BASE_BUCKET_URL: `${files}/files`,
      AVATAR_BUCKET_URL: `${files}/files/_system/avatar`,
      THEME_BUCKET_URL: `${files}/files/_system/themes`,
    },
    signIn: {
      clientId: browser_client.client_id,
      clientSecret: browser_client.client_secret,
      googleAuthorizationUrl: `${origin}/app/outside/google`,
      GOOGLE_CLIENT_ID: 'norte',
      microsoftAuthorityUrl: `${origin}/app/outside/microsoft`,
      ipEchoUrl: `${origin}/ip`,
      trustedRedirectOrigins: [],
    },
    publicVideos: {
      scriptAddress: `${origin}/app/outside/videos.js`,
      embedAddress: `${origin}/app/outside/video`,
      pictureAddress: `${origin}/app/outside/video`,
    },
    microsoftStreamAddress: `${origin}/app/outside/video`,
    linkedin: { url: `${origin}/network`, organizationId: '4600' },
    sampleTracks: { aurora: { competitionId: 201, trackId: 20101 } },
    forumPageAddress: `${origin}/app/outside/forum`,
    helpPortalAddress: `${origin}/app/outside/help`,
    firewallArticleAddress: `${origin}/app/outside/help`,
    spriteArticleAddress: `${origin}/app/outside/help`,
    goalArticleAddress: `${origin}/app/outside/help`,
    importQueueArticleAddress: `${origin}/app/outside/help`,
    importFieldsArticleAddress: `${origin}/app/outside/help`,
    colorsArticleAddress: `${origin}/app/outside/help`,
    trackMapsArticleAddress: `${origin}/app/outside/help`,
    overviewArticleAddress: `${origin}/app/outside/help`,
    performanceArticleAddress: `${origin}/app/outside/help`,
    themesArticleAddress: `${origin}/app/outside/help`,
    azureArticleAddress: `${origin}/app/outside/help`,
    directoryArticleAddress: `${origin}/app/outside/help`,
    courseTokensArticleAddress: `${origin}/app/outside/help`,
    feedbackPortalAddress: `${origin}/app/outside/feedback`,
    trainingPortal: {
      signOnAddress: `${origin}/sls/training/signOn`,
      webAppAddress: `${origin}/app/outside/training`,
    },
    fileServices: { compressionAddress: `${origin}/sls/files`, pdfConversionAddress: `${origin}/sls/files` },
    supportChat: { scriptAddress: `${origin}/app/outside/chat.js` },
    companyChat: { address: `${origin}/app/outside`, widgetCodes: { quirsa: 'q1u2i3r4s5' } },
    signLanguage: {
      pluginAddress: `${origin}/app/outside/signs.js`,
      applicationAddress: `${origin}/app/outside/signs`,
    },
    npsSurvey: { scriptAddress: `${origin}/app/outside/survey.js`, accountToken: 'demo' },
    courseAddressPassphrase: 'oca',
    companyOrigins: companyOriginsAt(origins, world),
    productDomain: 'orvane.test',
    productMailDomain: 'orvane.test',
    exclusiveAppCustomerId: '',
    courseProviderCustomers: ['aurora'],
    dealerExport: { dealers: MARELTO_DEALERS, rodadaPresencialId: 9001, rodadaProvaoId: 9002 },
  };
}
