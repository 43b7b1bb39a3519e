import { atom } from "jotai"
import type { CastMediaStatus, CastSessionState } from "../../../src/channels"

// State of playback on a cast device. Casting is disabled, and nothing sets these atoms yet.

export const castActiveAtom = atom(false)
export const castSessionAtom = atom<CastSessionState>({ connected: false, device: null, sessionId: null })
export const castMediaStatusAtom = atom<CastMediaStatus | null>(null)
