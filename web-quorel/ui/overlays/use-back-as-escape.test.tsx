import { act, render, screen } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { Drawer } from "./drawer"
import { DropdownMenu, DropdownMenuItem } from "./dropdown-menu"
import { Modal } from "./modal"

/** Simulated close watchers. As in browsers, the Back button closes only the newest one. */
const watchers: FakeCloseWatcher[] = []

class FakeCloseWatcher {
    onclose?: () => void
    constructor() {
        watchers.push(this)
    }
    destroy() {
        if (watchers.includes(this)) watchers.splice(watchers.indexOf(this), 1)
    }
}

const goBack = () => act(async () => watchers.pop()?.onclose?.())

test("on touch devices, the Back button closes one panel at a time", async () => {
    vi.stubGlobal("CloseWatcher", FakeCloseWatcher)
    vi.stubGlobal("matchMedia", (query: string) => ({ matches: query === "(pointer: coarse)" }))
    render(
        <Drawer defaultOpen title="Torrents">
            <Modal defaultOpen title="Rename">
                <DropdownMenu defaultOpen trigger={<button type="button">More</button>}>
                    <DropdownMenuItem>Copy</DropdownMenuItem>
                </DropdownMenu>
            </Modal>
        </Drawer>,
    )
    const panels = () => ["Copy", "Rename", "Torrents"].filter((text) => screen.queryByText(text))
    expect(panels()).toEqual(["Copy", "Rename", "Torrents"])
    await goBack()
    expect(panels()).toEqual(["Rename", "Torrents"])
    await goBack()
    expect(panels()).toEqual(["Torrents"])
    await goBack()
    expect(panels()).toEqual([])
    expect(watchers).toEqual([])
})
