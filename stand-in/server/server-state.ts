import { createCustomWorks } from "./library/custom-works"
import { createLibraryFiles, type LibraryFiles, type SampleFile } from "./library/local-files"
import { isOfCustomSource } from "./library/media-identity"
import { createSampleLibrary, type LibrarySize, type SampleLibrary } from "./library/sample-library"

export interface ServerOptions {
    /** 0 for any free one. */
    port: number
    password?: string
    librarySize: LibrarySize
    dataFolder: string
    isDesktopSidecar: boolean
    /** Where qBittorrent's page is. */
    qbittorrentPort?: number
}

/**
 * What a running server remembers. Each part belongs to the file that exports the function for its first value, and is
 * asked for by that function; it is changed in place.
 */
export class ServerState {
    private readonly parts = new Map<unknown, unknown>()

    /** The first application's server. */
    readonly host: ServerState

    constructor(
        readonly options: ServerOptions,
        /** Which of the other applications it is for; 0 for the first one. */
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

/** AniList's works, then those of extensions' own sources. */
export function sampleLibrary({ options }: ServerState): SampleLibrary {
    const { anime, manga } = createSampleLibrary(options.librarySize)
    const custom = createCustomWorks()
    return { anime: [...anime, ...custom.anime], manga: [...manga, ...custom.manga] }
}

/** The user's lists may hold more than this. */
export function knownToAnilist(state: ServerState): SampleLibrary {
    const { anime, manga } = state.get(sampleLibrary)
    return {
        anime: anime.filter(({ media }) => !isOfCustomSource(media)),
        manga: manga.filter(({ media }) => !isOfCustomSource(media)),
    }
}

/** A guest has no files but its host's. */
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

/** What the library's pages show. Of a host's files, only the matched ones are shared. */
export function shownFiles(state: ServerState): SampleFile[] {
    const { scanned, ofHost } = state.get(libraryFiles)
    return state.guestNumber ? ofHost.filter(({ mediaId, ignored }) => mediaId && !ignored) : scanned
}
