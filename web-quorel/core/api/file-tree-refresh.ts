import { useMutation } from "@tanstack/react-query"
import { API_ENDPOINTS } from "./endpoints"
import { reportFailedMutation } from "./failure-toasts"
import { tovFetch } from "./request"
import { invalidate } from "./success-steps"

const { key, methods, endpoint } = API_ENDPOINTS.LIBRARY_EXPLORER.RefreshLibraryExplorerFileTree

let isOutdated = false
let refresh: Promise<unknown> = Promise.resolve()

/**
 * For files that have come, gone or got other names: the server's tree lacks them until it is asked to read the folders
 * anew, which the next reader of the tree does.
 */
export function outdateFileTree(): void {
    isOutdated = true
}

/** Ends when the server's tree is up to date, or can't be brought there, of which the user is told. */
export function refreshOutdatedFileTree(): Promise<unknown> {
    if (isOutdated) {
        isOutdated = false
        refresh = tovFetch({ endpoint, method: methods[0] }).catch(reportFailedMutation)
    }
    return refresh
}

export const refetchFileTree = invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")

/** Has the server read the library's folders anew. */
export function useRefreshLibraryExplorerFileTree() {
    return useMutation({
        mutationKey: [key],
        mutationFn: () => {
            outdateFileTree()
            return refreshOutdatedFileTree()
        },
        onSuccess: () => void refetchFileTree(undefined, undefined),
    })
}
