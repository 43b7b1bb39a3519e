import { storedAtom } from "@/core/state/stored-atom"

/** The player stands above the episodes, in all the width there is. */
export const videoCoreTheaterModeAtom = storedAtom("tov-video-core-theater-mode", false)
