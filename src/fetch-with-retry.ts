/**
 * Like `fetch`, but tries up to three more times if the network fails. Gives up immediately if the device is offline.
 */
export async function fetchWithRetry(address: string, options?: RequestInit, times = 3): Promise<Response> {
  try {
    return await fetch(address, options);
  } catch (failure) {
    if (!times || !navigator.onLine) throw failure;
    await new Promise((done) => setTimeout(done, 1000));
    return fetchWithRetry(address, options, times - 1);
  }
}
