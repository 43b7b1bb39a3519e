import { QueryClientProvider } from "@tanstack/react-query"
import { createMemoryHistory, createRootRoute, createRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, render } from "@testing-library/react"
import { createContext, type ReactNode, useContext } from "react"
import { queryClient } from "../state/query-client"

const PageContent = createContext<ReactNode>(null)

function Page() {
    return useContext(PageContent)
}

/**
 * Renders content for tests on a page with a router and a query client, so that links and requests work. The content
 * stays mounted after a click on a link, because the router never finishes loading another page.
 */
export async function renderOnTestPage(content: ReactNode, address = "/") {
    const history = createMemoryHistory({ initialEntries: [address] })
    const root = createRootRoute()
    const ownPage = createRoute({ getParentRoute: () => root, path: history.location.pathname, component: Page })
    const otherPage = createRoute({ getParentRoute: () => root, path: "$", loader: () => new Promise(() => {}) })
    const router = createRouter({ routeTree: root.addChildren([ownPage, otherPage]), history })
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
