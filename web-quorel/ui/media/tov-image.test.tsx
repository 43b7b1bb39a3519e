import { act, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { TovImage } from "./tov-image"

beforeEach(() => {
    vi.spyOn(console, "warn").mockReturnValue()
})

afterEach(() => {
    vi.restoreAllMocks()
})

const getPicture = () => screen.getByAltText("Cover")
const getAddress = () => getPicture().getAttribute("src")

test.each([
    { src: "https://a.b/1.jpg", isExternal: true, shown: "https://a.b/1.jpg" },
    { src: "https://a.b/1.jpg?v=2", isExternal: true, shown: "/no-cover.png" },
    { src: "https://a.b/1.JPG", isExternal: true, shown: "/no-cover.png" },
    { src: "https://a.b/1.gif", isExternal: true, shown: "/no-cover.png" },
    { src: "https://a.b/1.gif", isExternal: true, allowGif: true, shown: "https://a.b/1.gif" },
    { src: { src: "/drawn" }, isExternal: true, shown: "/drawn" },
    { src: "/api/v1/cover", shown: "/api/v1/cover" },
    { src: "{{LOCAL_ASSETS}}/1.jpg", shown: "http://127.0.0.1:43211/offline-assets/1.jpg" },
    { src: "/cover.png", overrideSrc: "/mine.png", shown: "/mine.png" },
    { src: "", shown: "/no-cover.png" },
    { src: undefined, shown: "/no-cover.png" },
])("$src (external: $isExternal, GIF: $allowGif) shows $shown", ({ shown, ...props }) => {
    render(<TovImage alt="Cover" {...props} />)
    expect(getAddress()).toBe(shown)
})

test("shows no-cover.png instead of an image that can't be loaded, until `src` changes", () => {
    const { rerender } = render(<TovImage alt="Cover" src="/1.png" />)
    fireEvent.error(getPicture())
    expect(getAddress()).toBe("/no-cover.png")
    fireEvent.error(getPicture())
    expect(getAddress()).toBe("/no-cover.png")
    expect(console.warn).toHaveBeenCalledExactlyOnceWith("Error loading image /1.png")

    rerender(<TovImage alt="Cover" src="/2.png" />)
    expect(getAddress()).toBe("/2.png")
})

test.each([false, true])(
    "reloads an image that failed while the server or the internet was unreachable (optional: %s)",
    (isOptional) => {
        appStore.set(websocketConnectedAtom, true)
        render(<TovImage alt="Cover" src="/1.png" isOptional={isOptional} />)
        act(() => appStore.set(websocketConnectedAtom, false))
        fireEvent.error(getPicture())
        expect(screen.queryByAltText("Cover")?.getAttribute("src")).toBe(isOptional ? undefined : "/no-cover.png")
        act(() => appStore.set(websocketConnectedAtom, true))
        expect(getAddress()).toBe("/1.png")

        fireEvent.error(getPicture())
        expect(screen.queryByAltText("Cover")?.getAttribute("src")).not.toBe("/1.png")
        fireEvent(window, new Event("online"))
        expect(getAddress()).toBe("/1.png")
    },
)

test("shows the placeholder behind an image until the image has loaded", () => {
    const props = { alt: "Cover", placeholder: "data:image/svg+xml,1" }
    const { rerender } = render(<TovImage {...props} src="/1.png" />)
    expect(getPicture().style.backgroundImage).toContain("data:image/svg+xml,1")
    fireEvent.load(getPicture())
    expect(getPicture().style.backgroundImage).toBe("")
    rerender(<TovImage {...props} src="/2.png" />)
    expect(getPicture().style.backgroundImage).toContain("data:image/svg+xml,1")
})
