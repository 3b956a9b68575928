/** A native call cannot be called off; whoever waits for it can stop waiting, with the signal's reason. */
export const unlessAborted = <T>(call: Promise<T>, signal?: AbortSignal | null) =>
  new Promise<T>((resolve, reject) => {
    const giveUp = () => reject(signal!.reason)
    if (signal?.aborted) giveUp()
    signal?.addEventListener('abort', giveUp)
    call.then(resolve, reject).finally(() => signal?.removeEventListener('abort', giveUp))
  })
