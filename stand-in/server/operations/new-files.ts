import type { SampleFile } from "../library/local-files"
import type { Call } from "../operation"
import { libraryFiles } from "../server-state"
import { noticeNewFile } from "./scan"

/** Adds episodes to the simulated disk, where the next scan finds them. */
export function addEpisodesToDisk(call: Call, episodes: SampleFile[]) {
    const { scanned, unscanned } = call.state.get(libraryFiles)
    const known = new Set([...scanned, ...unscanned].map(({ path }) => path))
    const added = episodes.filter(({ path }) => !known.has(path))
    unscanned.push(...added)
    if (added[0]) noticeNewFile(call, added[0].path)
}
