import { originOf, readAddress } from '~/core/addresses/addresses';
import { appConfig, loadAppConfig } from '~/core/config';
import { applicationOrigins } from '~/core/trackMap/applicationOrigins';

/** The file store's copy of the configuration. The page of each track lies three folders deep there. */
const CONFIG = '../../../_system/config.json';

const isFraming = (origin: string) => {
  const framedBy = readAddress(document.referrer);
  return framedBy !== undefined && originOf(framedBy) === origin;
};

/**
 * The sites whose application this page obeys, that which frames it first. The configuration lists them, so that a
 * company's new host needs no new page. What it leaves out is named in the page since that was saved.
 */
export async function allowedOrigins(): Promise<string[]> {
  const meta = document.querySelector<HTMLMetaElement>('meta[name="application-origins"]');
  const named = meta?.content.split(/\s+/).filter(Boolean) ?? [];
  const origins = await loadAppConfig(CONFIG)
    .then(() => [...applicationOrigins(), ...(appConfig().companyOrigins ? [] : named)])
    .catch(() => [...named, window.location.origin]);
  return origins.sort((one, other) => Number(isFraming(other)) - Number(isFraming(one)));
}
