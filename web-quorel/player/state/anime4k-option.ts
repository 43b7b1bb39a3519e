import { storedAtom } from "@/core/state/stored-atom"

/** The chosen upscaling, one of `ANIME4K_OPTIONS`. */
export const videoCoreAnime4kOptionAtom = storedAtom("tov-video-core-anime4k", "off")
