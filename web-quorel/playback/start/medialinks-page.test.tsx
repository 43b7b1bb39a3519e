import { waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { MedialinksPage } from "./medialinks-page"

const server = createFakeServer()

test.each(["/medialinks", "/medialinks?id=7"])(
    "%s redirects to the home page if the anime doesn't exist",
    async (address) => {
        server.replies["GET /library/anime-entry/7"] = null
        const { history } = await renderOnTestPage(<MedialinksPage />, address)
        await waitFor(() => expect(history.location.pathname).toBe("/"))
    },
)
