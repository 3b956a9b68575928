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
  const plugin = import('@capacitor-community/speech-recognition').then(module => module.SpeechRecognition)
  const heard = plugin.then(speech => speech.start({ language: 'zh-CN', maxResults: 1, partialResults: false }))
  return {
    text: heard.then(({ matches }) => matches?.[0] ?? '').catch(() => ''),
    stop: () => void plugin.then(speech => speech.stop()).catch(() => {}),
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
