import { atom } from "jotai"
import { mediaCorePreferenceAtom } from "@/core/state/media-core-preferences"
import { mpvCoreDurationAtom, mpvCoreSkipDataAtom } from "@/core/state/mpv-core"
import type { ShaderList } from "../../../src/channels"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { buildVideoCues, type EngineChapter, listSkippableChapters } from "./engine-chapters"

// Playback state, in addition to the atoms in `core/state/mpv-core.ts`.

export const nativeEngineAtom = atom<MpvVortaPlayer | null>(null)

export const engineChaptersAtom = atom<EngineChapter[]>([])

/** Chapters that cover the whole video, without gaps. Empty if none are known. */
export const videoCuesAtom = atom((get) =>
    buildVideoCues(get(engineChaptersAtom), get(mpvCoreSkipDataAtom), get(mpvCoreDurationAtom)),
)

const skipPatternsAtom = mediaCorePreferenceAtom("skipPatterns")

export const skippableChaptersAtom = atom((get) =>
    listSkippableChapters(get(videoCuesAtom), get(mpvCoreSkipDataAtom), get(skipPatternsAtom)),
)

/** Latest values of the engine properties that the statistics show, keyed by property name. */
export const engineDiagnosticsAtom = atom<{ [property: string]: unknown }>({})

export const shaderDirectoryAtom = atom<ShaderList | null>(null)

/** Message about a problem with the shaders or their folder, shown in the settings menu. */
export const shaderProblemAtom = atom<string | null>(null)

/** The current quality, as the `index` of an entry in the playback info's `videoSources`. */
export const selectedVideoSourceAtom = atom<number | null>(null)
