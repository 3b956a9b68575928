import { openOverlay } from './overlay'
import { isNative } from './system'
import { note, takeHeld } from './watch'

interface WebRecogniser {
  lang: string
  onresult: (event: { results: ArrayLike<ArrayLike<{ transcript: string }>> }) => void
  onend: () => void
  start(): void
  stop(): void
}
type Web = { SpeechRecognition?: new () => WebRecogniser; webkitSpeechRecognition?: new () => WebRecogniser }
const webRecogniser = () => (window as Web).SpeechRecognition ?? (window as Web).webkitSpeechRecognition

export const hasSpeech = () => isNative() || !!webRecogniser()

/** Lets the user speak and resolves what was understood; nothing after silence, a failure or `signal`. */
export async function recognizeSpeech(signal: AbortSignal): Promise<string | undefined> {
  note('speech')
  const { default: SpeechListener } = await import('./SpeechListener.vue')
  return takeHeld('say') ?? openOverlay(SpeechListener, signal)
}

interface Recognition {
  /** all that was understood, as soon as the speaker falls silent or `stop` is called */
  text: Promise<string>
  stop(): void
}

export const startRecognition = (): Recognition => (isNative() ? onPhone() : inBrowser())

function onPhone(): Recognition {
  const stopped = new AbortController()
  return { text: listenOnPhone(stopped.signal).catch(() => ''), stop: () => stopped.abort() }
}

/** Hears the text as it grows: a recognition that gives only its final text loses it when it is stopped. */
async function listenOnPhone(stopped: AbortSignal) {
  const { SpeechRecognition } = await import('@capgo/capacitor-speech-recognition')
  let text = ''
  let end = () => {}
  const ended = new Promise<void>(resolve => (end = resolve))
  const stop = () => SpeechRecognition.stop().catch(end)
  const listeners = await Promise.all([
    SpeechRecognition.addListener('partialResults', ({ matches }) => (text = matches?.[0] || text)),
    SpeechRecognition.addListener('listeningState', ({ state }) => state === 'stopped' && end()),
  ])
  try {
    await SpeechRecognition.start({ language: 'zh-CN', maxResults: 1, partialResults: true, addPunctuation: false })
    if (stopped.aborted) stop()
    stopped.addEventListener('abort', stop)
    await ended
    return text
  } finally {
    stopped.removeEventListener('abort', stop)
    for (const listener of listeners) listener.remove()
  }
}

function inBrowser(): Recognition {
  const recogniser = new (webRecogniser()!)()
  recogniser.lang = 'zh-CN'
  let text = ''
  recogniser.onresult = ({ results }) => (text = Array.from(results, result => result[0]!.transcript).join(''))
  const ended = new Promise<string>(resolve => (recogniser.onend = () => resolve(text)))
  recogniser.start()
  return { text: ended, stop: () => recogniser.stop() }
}
