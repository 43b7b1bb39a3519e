import { atom } from "jotai"
import { mediaCorePreferenceAtom } from "@/core/state/media-core-preferences"
import { mpvCoreDurationAtom, mpvCoreSkipDataAtom } from "@/core/state/mpv-core"
import type { ShaderList } from "../../../src/channels"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { buildFilmCues, type EngineChapter, listSkippableChapters } from "./engine-chapters"

// What playback tells the screen beyond the atoms in `core/state/mpv-core.ts`.

export const nativeEngineAtom = atom<MpvVortaPlayer | null>(null)

export const engineChaptersAtom = atom<EngineChapter[]>([])

/** The film's parts, from its beginning to its end. */
export const filmCuesAtom = atom((get) =>
    buildFilmCues(get(engineChaptersAtom), get(mpvCoreSkipDataAtom), get(mpvCoreDurationAtom)),
)

const skipPatternsAtom = mediaCorePreferenceAtom("skipPatterns")

export const skippableChaptersAtom = atom((get) =>
    listSkippableChapters(get(filmCuesAtom), get(mpvCoreSkipDataAtom), get(skipPatternsAtom)),
)

/** What the engine said last of the properties that the statistics show. */
export const engineDiagnosticsAtom = atom<{ [property: string]: unknown }>({})

export const shaderDirectoryAtom = atom<ShaderList | null>(null)

/** Why the chosen shaders are not in force. */
export const shaderProblemAtom = atom<string | null>(null)

/** The quality that plays: the `index` of one of the playback's `videoSources`. */
export const selectedVideoSourceAtom = atom<number | null>(null)
