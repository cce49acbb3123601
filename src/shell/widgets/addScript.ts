const scripts = new Map<string, Promise<void>>();

/** Adds an external script once per page load. */
export function addScript(address: string, id = ''): Promise<void> {
  const known = scripts.get(address);
  if (known) return known;
  const loading = new Promise<void>((resolve, reject) => {
    const script = document.createElement('script');
    script.async = true;
    script.src = address;
    if (id) script.id = id;
    script.onload = () => resolve();
    script.onerror = () => {
      // Forgets the failed script, so that the next call tries again.
      scripts.delete(address);
      script.remove();
      reject(new Error(`${address} could not be loaded.`));
    };
    document.head.append(script);
  });
  scripts.set(address, loading);
  return loading;
}
