import { useMutation } from "@tanstack/react-query"
import { API_ENDPOINTS } from "./endpoints"
import { reportFailedMutation } from "./failure-toasts"
import { tovFetch } from "./request"
import { invalidate } from "./success-steps"

const { key, methods, endpoint } = API_ENDPOINTS.LIBRARY_EXPLORER.RefreshLibraryExplorerFileTree

let isOutdated = false
let refresh: Promise<unknown> = Promise.resolve()

/**
 * Call this after files were added, deleted or renamed. The server then reads the library's folders again before the
 * client next loads the file tree.
 */
export function markFileTreeOutdated(): void {
    isOutdated = true
}

/**
 * Makes the server read the library's folders again if its file tree is outdated. Resolves once the server has finished
 * or failed.
 */
export function refreshOutdatedFileTree(): Promise<unknown> {
    if (isOutdated) {
        isOutdated = false
        refresh = tovFetch({ endpoint, method: methods[0] }).catch(reportFailedMutation)
    }
    return refresh
}

export const refetchFileTree = invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")

/** Makes the server read the library's folders again. */
export function useRefreshLibraryExplorerFileTree() {
    return useMutation({
        mutationKey: [key],
        mutationFn: () => {
            markFileTreeOutdated()
            return refreshOutdatedFileTree()
        },
        onSuccess: () => void refetchFileTree(undefined, undefined),
    })
}
