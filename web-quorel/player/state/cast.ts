import { atom } from "jotai"
import type { CastMediaStatus, CastSessionState } from "../../../src/channels"

// What a cast device plays. The desktop shell tells of it once casting is switched on there.

export const castActiveAtom = atom(false)
export const castSessionAtom = atom<CastSessionState>({ connected: false, device: null, sessionId: null })
export const castMediaStatusAtom = atom<CastMediaStatus | null>(null)
