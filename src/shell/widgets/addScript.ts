const scripts = new Map<string, Promise<void>>();

/** Adds an outside helper's script, once in the life of the page. Without an answer the page goes on without it. */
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
      // Forgotten, so that the script can be loaded again.
      scripts.delete(address);
      script.remove();
      reject(new Error(`${address} could not be loaded.`));
    };
    document.head.append(script);
  });
  scripts.set(address, loading);
  return loading;
}
