import { storedAtom } from "@/core/state/stored-atom"

/** Whether the player takes up the full width, with the episodes below it. */
export const videoCoreTheaterModeAtom = storedAtom("tov-video-core-theater-mode", false)
