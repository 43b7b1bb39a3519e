import { atom } from "jotai"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import type { ListedMedia } from "./explorer-tree"

/** The node that the details panel shows. */
export const libraryExplorerSelectedNodeAtom = atom<LibraryExplorerNode | null>(null)

export const libraryExplorerSelectionModeAtom = atom(false)

/** Paths of the selected files. May include paths at which no file exists. */
export const libraryExplorerSelectedPathsAtom = atom<ReadonlySet<string>>(new Set<string>())

/** The groups of files that the explorer's matching drawers show. */
export const libraryExplorerMatchTargetsAtom = atom<LocalFile[][]>([])

export const superUpdateModalOpenAtom = atom(false)

/** Used until the user's lists have loaded, so that no media counts as missing from them. */
const NOT_LOADED: ListedMedia = { has: () => true, get: () => undefined }

export const listedMediaAtom = atom<ListedMedia>((get) => {
    const media = get(anilistAnimeMediaListAtom)
    return media ? new Map(media.map((each) => [each.id ?? 0, each])) : NOT_LOADED
})
