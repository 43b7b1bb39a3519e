import { storedAtom } from "@/core/state/stored-atom"

/** The selected upscaling option: a `value` from `ANIME4K_OPTIONS`. */
export const videoCoreAnime4kOptionAtom = storedAtom("tov-video-core-anime4k", "off")
