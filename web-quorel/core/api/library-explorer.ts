import type { LibraryExplorerFileTree } from "../records/library-explorer"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { tovFetch } from "./request"
import { invalidate, withoutWaiting } from "./success-steps"

export const useGetLibraryExplorerFileTree = query(
    "LIBRARY_EXPLORER",
    "GetLibraryExplorerFileTree",
).returns<LibraryExplorerFileTree>()

const refetchFileTree = invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")

/** Has the server read the library's folders anew. */
export const useRefreshLibraryExplorerFileTree = mutation("LIBRARY_EXPLORER", "RefreshLibraryExplorerFileTree").sends({
    onSuccess: [withoutWaiting(refetchFileTree)],
})

/** The same after a failure that the user has been told of: resolves when the screen has the tree, or can't get it. */
export async function reloadFileTree(): Promise<void> {
    const { endpoint, methods } = API_ENDPOINTS.LIBRARY_EXPLORER.RefreshLibraryExplorerFileTree
    await tovFetch({ endpoint, method: methods[0] }).then(
        () => refetchFileTree(undefined, undefined),
        () => {},
    )
}
