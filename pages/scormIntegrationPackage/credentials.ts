import type { ScormIntegrationCredentials } from '~/admin/scormPackage/credentials';

/** Time limit of each request. */
export const PATIENCE_MS = 60_000;

/**
 * Loads the package's settings. The parameter avoids old copies, because some systems tell browsers to keep
 * files for long.
 */
export async function loadCredentials(): Promise<ScormIntegrationCredentials> {
  const response = await fetch(`credentials.json?r=${Date.now()}`, {
    signal: AbortSignal.timeout(PATIENCE_MS),
  });
  if (!response.ok) throw new Error('Credentials not found');
  return response.json();
}
