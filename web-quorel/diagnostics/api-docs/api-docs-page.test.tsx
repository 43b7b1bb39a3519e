import { fireEvent, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { getMethodsIntent } from "./api-docs-handler-item"
import { ApiDocsPage } from "./api-docs-page"

const server = createFakeServer()

test("sorts files and their handlers by name", async () => {
    server.replies["GET /status"] = { serverHasPassword: false }
    server.replies["GET /internal/docs"] = [
        { filename: "manga.go" },
        {
            filename: "Anime.go",
            handlers: [{ name: "b" }, { name: "A", api: { params: [{ name: "id", required: true }] } }],
        },
    ]
    await renderOnTestPage(<ApiDocsPage />)
    await screen.findByText("manga.go /")
    expect(screen.getAllByRole("heading", { level: 2 }).map(({ textContent }) => textContent)).toEqual([
        "Anime.go / Anime.ts",
        "manga.go / manga.ts",
    ])
    const [first, second] = screen.getAllByRole("button")
    expect(second?.textContent).toBe("b")
    fireEvent.click(first as HTMLElement)
    expect(screen.getByText("URL Params").nextElementSibling?.textContent).toBe("id * ")
})

test.each([
    [["GET"], "success"],
    [["GET", "POST"], "warning"],
    [["POST", "DELETE"], "alert"],
    [["PATCH"], "warning"],
    [[], "primary"],
])("the badge for the methods %s has the intent %s", (methods, intent) => {
    expect(getMethodsIntent(methods)).toBe(intent)
})
