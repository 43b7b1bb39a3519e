import { atom } from "jotai"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import type { ListedMedia } from "./explorer-tree"

/** The node that the details panel shows. */
export const libraryExplorerSelectedNodeAtom = atom<LibraryExplorerNode | null>(null)

export const libraryExplorerSelectionModeAtom = atom(false)

/** Paths of the selected files. May still contain files that have been deleted. */
export const libraryExplorerSelectedPathsAtom = atom<ReadonlySet<string>>(new Set<string>())

/** The groups of files that the explorer's matching drawers show. */
export const libraryExplorerMatchTargetsAtom = atom<LocalFile[][]>([])

export const superUpdateModalOpenAtom = atom(false)

/** Treats all anime as listed, so that no file is marked as hidden before the user's lists have loaded. */
const NOT_LOADED: ListedMedia = { has: () => true, get: () => undefined }

export const listedMediaAtom = atom<ListedMedia>((get) => {
    const media = get(anilistAnimeMediaListAtom)
    return media ? new Map(media.map((each) => [each.id ?? 0, each])) : NOT_LOADED
})
