import { atom } from "jotai"

/** Shows the issue recorder's panel. */
export const issueRecorderOpenAtom = atom(false)

export const issueRecorderRecordingAtom = atom(false)
