import { createCustomWorks } from "./library/custom-works"
import { createLibraryFiles, type LibraryFiles, type SampleFile } from "./library/local-files"
import { isOfCustomSource } from "./library/media-identity"
import { createSampleLibrary, type LibrarySize, type SampleLibrary } from "./library/sample-library"

export interface ServerOptions {
    /** 0 selects a free port. */
    port: number
    password?: string
    librarySize: LibrarySize
    dataFolder: string
    isDesktopSidecar: boolean
    qbittorrentPort?: number
}

/**
 * State that the server stores for one application. `get` returns a part of it, such as the settings, and creates the
 * part if necessary. Callers change parts in place.
 */
export class ServerState {
    private readonly parts = new Map<unknown, unknown>()

    /** The first application's state, which is this object unless it belongs to a guest. */
    readonly host: ServerState

    constructor(
        readonly options: ServerOptions,
        /** 0 for the first application, otherwise the guest's number. */
        readonly guestNumber = 0,
        host?: ServerState,
    ) {
        this.host = host ?? this
    }

    get<Part extends object>(createPart: (state: ServerState) => Part): Part {
        if (!this.parts.has(createPart)) this.parts.set(createPart, createPart(this))
        return this.parts.get(createPart) as Part
    }
}

/** Returns the media from AniList, followed by those from extensions' custom sources. */
export function sampleLibrary({ options }: ServerState): SampleLibrary {
    const { anime, manga } = createSampleLibrary(options.librarySize)
    const custom = createCustomWorks()
    return { anime: [...anime, ...custom.anime], manga: [...manga, ...custom.manga] }
}

/** Returns only media from AniList. The user's lists may contain others as well. */
export function knownToAnilist(state: ServerState): SampleLibrary {
    const { anime, manga } = state.get(sampleLibrary)
    return {
        anime: anime.filter(({ media }) => !isOfCustomSource(media)),
        manga: manga.filter(({ media }) => !isOfCustomSource(media)),
    }
}

/** Returns the initial files. Guests have none of their own, only those that the host shares. */
export function libraryFiles(state: ServerState): LibraryFiles {
    if (state.options.librarySize === "empty") return { scanned: [], unscanned: [], ofHost: [] }
    if (state.host === state) return createLibraryFiles(state.get(sampleLibrary))
    return {
        scanned: [],
        unscanned: [],
        get ofHost() {
            return state.host.get(libraryFiles).scanned
        },
    }
}

/**
 * Returns the files that the library's screens show. For guests, these are the host's files, except unmatched and
 * ignored ones.
 */
export function shownFiles(state: ServerState): SampleFile[] {
    const { scanned, ofHost } = state.get(libraryFiles)
    return state.guestNumber ? ofHost.filter(({ mediaId, ignored }) => mediaId && !ignored) : scanned
}
