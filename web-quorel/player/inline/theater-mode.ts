import { storedAtom } from "@/core/state/stored-atom"

/** Whether the episode list is always below the player, so that the player can be larger. */
export const videoCoreTheaterModeAtom = storedAtom("tov-video-core-theater-mode", false)
