/** Some seconds without an answer are no closed store, as long as the device believes in its network. */
export async function insist(address: string, options?: RequestInit, times = 3): Promise<Response> {
  try {
    return await fetch(address, options);
  } catch (failure) {
    if (!times || !navigator.onLine) throw failure;
    await new Promise((done) => setTimeout(done, 1000));
    return insist(address, options, times - 1);
  }
}
