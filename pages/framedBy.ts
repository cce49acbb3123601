import { originOf, readAddress } from '~/core/addresses/addresses';
import { appConfig, loadAppConfig } from '~/core/config';
import { applicationOrigins } from '~/core/trackMap/applicationOrigins';

/** Copy of the configuration in the file store, three folders above a track's page. */
const CONFIG = '../../../_system/config.json';

const isFraming = (origin: string) => {
  const framedBy = readAddress(document.referrer);
  return framedBy !== undefined && originOf(framedBy) === origin;
};

/**
 * Sites whose messages this page accepts, starting with the one that frames it. If the configuration has no
 * `companyOrigins`, a `meta` element of the page lists companies' own sites.
 */
export async function allowedOrigins(): Promise<string[]> {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="application-origins"]');
  const named = meta?.content.split(/\s+/).filter(Boolean) ?? [];
  const origins = await loadAppConfig(CONFIG)
    .then(() => [...applicationOrigins(), ...(appConfig().companyOrigins ? [] : named)])
    .catch(() => [...named, window.location.origin]);
  return origins.sort((one, other) => Number(isFraming(other)) - Number(isFraming(one)));
}
