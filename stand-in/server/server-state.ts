import { createLibraryFiles } from "./library/local-files"
import { createSampleLibrary, type LibrarySize } from "./library/sample-library"

export interface ServerOptions {
    /** 0 for any free one. */
    port: number
    password?: string
    librarySize: LibrarySize
    dataFolder: string
    isDesktopSidecar: boolean
}

/**
 * What a running server remembers. Each part belongs to the file that exports the function for its first value, and is
 * asked for by that function; it is changed in place.
 */
export class ServerState {
    private readonly parts = new Map<unknown, unknown>()

    constructor(readonly options: ServerOptions) {}

    get<Part extends object>(createPart: (state: ServerState) => Part): Part {
        if (!this.parts.has(createPart)) this.parts.set(createPart, createPart(this))
        return this.parts.get(createPart) as Part
    }
}

export const sampleLibrary = ({ options }: ServerState) => createSampleLibrary(options.librarySize)

export const libraryFiles = (state: ServerState) => createLibraryFiles(state.get(sampleLibrary))
