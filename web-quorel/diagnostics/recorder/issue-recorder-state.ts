import { atom } from "jotai"

export const issueRecorderOpenAtom = atom(false)

export const issueRecorderRecordingAtom = atom(false)
