import type { LibraryExplorerFileTree } from "../records/library-explorer"
import type { SuperUpdateLocalFilesRequest } from "../records/local-file"
import { mutation, query } from "./hook-factories"
import { inOrder, invalidate, withoutWaiting } from "./success-steps"

export const useGetLibraryExplorerFileTree = query(
    "LIBRARY_EXPLORER",
    "GetLibraryExplorerFileTree",
).returns<LibraryExplorerFileTree>()

/** Has the server read the library's folders anew. */
export const useRefreshLibraryExplorerFileTree = mutation("LIBRARY_EXPLORER", "RefreshLibraryExplorerFileTree").sends({
    onSuccess: [withoutWaiting(invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree"))],
})

const useSendSuperUpdate = mutation("LOCALFILES", "SuperUpdateLocalFiles").sends<SuperUpdateLocalFilesRequest>()

/** Renames files and changes what they are matched to, many at once. */
export function useSuperUpdateLocalFiles() {
    const { mutate: refreshFileTree } = useRefreshLibraryExplorerFileTree()
    return useSendSuperUpdate(
        inOrder(
            () => refreshFileTree(),
            withoutWaiting(invalidate("ANIME_ENTRIES", "GetAnimeEntry")),
            withoutWaiting(invalidate("MANGA", "GetMangaEntry")),
        ),
    )
}
