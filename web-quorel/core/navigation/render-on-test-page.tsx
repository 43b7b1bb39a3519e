import { QueryClientProvider } from "@tanstack/react-query"
import { createMemoryHistory, createRootRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, render } from "@testing-library/react"
import { createContext, type ReactNode, useContext } from "react"
import { queryClient } from "../state/query-client"

const PageContent = createContext<ReactNode>(null)

function Page() {
    return useContext(PageContent)
}

/** For tests: draws it on a page of the client, where links lead somewhere and requests are sent. */
export async function renderOnTestPage(content: ReactNode, address = "/") {
    const history = createMemoryHistory({ initialEntries: [address] })
    const routeTree = createRootRoute({ component: Page, notFoundComponent: Page })
    const router = createRouter({ routeTree, history })
    const page = (shown: ReactNode) => (
        <PageContent value={shown}>
            <QueryClientProvider client={queryClient}>
                <RouterProvider router={router} />
            </QueryClientProvider>
        </PageContent>
    )
    const view = await act(async () => render(page(content)))
    return { ...view, history, rerender: (next: ReactNode) => view.rerender(page(next)) }
}
