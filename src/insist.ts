/** Fetches again, up to three times a second apart, unless the device knows that it is offline. */
export async function insist(address: string, options?: RequestInit, times = 3): Promise<Response> {
  try {
    return await fetch(address, options);
  } catch (failure) {
    if (!times || !navigator.onLine) throw failure;
    await new Promise((done) => setTimeout(done, 1000));
    return insist(address, options, times - 1);
  }
}
