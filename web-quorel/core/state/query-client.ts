import { QueryClient } from "@tanstack/react-query"

/**
 * The page's one cache of what the server sent. The server runs on this machine, so requests go out also while the
 * browser reports that it is offline.
 */
export const queryClient = new QueryClient({
    defaultOptions: {
        queries: { networkMode: "always", refetchOnWindowFocus: false, retry: false },
        mutations: { networkMode: "always" },
    },
})
