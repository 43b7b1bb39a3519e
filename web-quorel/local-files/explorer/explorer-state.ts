import { atom } from "jotai"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import type { LocalFile } from "@/core/records/local-file"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import type { ListedMedia } from "./explorer-tree"

/** What the details panel shows. */
export const libraryExplorerSelectedNodeAtom = atom<LibraryExplorerNode | null>(null)

export const libraryExplorerSelectionModeAtom = atom(false)

/** Those of files that are gone since mean nothing. */
export const libraryExplorerSelectedPathsAtom = atom<ReadonlySet<string>>(new Set<string>())

/** What the explorer's matching drawers are about: the files of each anime together, as far as that is known. */
export const libraryExplorerMatchTargetsAtom = atom<LocalFile[][]>([])

export const superUpdateModalOpenAtom = atom(false)

/** Until the lists are there, no media counts as missing from them. */
const NOT_LOADED: ListedMedia = { has: () => true, get: () => undefined }

export const listedMediaAtom = atom<ListedMedia>((get) => {
    const media = get(anilistAnimeMediaListAtom)
    return media ? new Map(media.map((each) => [each.id ?? 0, each])) : NOT_LOADED
})
