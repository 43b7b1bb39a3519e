import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, it, vi } from "vitest"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { ContextMenu, ContextMenuContent, ContextMenuItem, ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { Table, TableBody } from "./table"
import { TorrentRow } from "./torrent-row"

function renderRow(torrent: TorrentClientTorrent) {
    const calls = { onSelect: vi.fn(), onFocus: vi.fn(), onRightClick: vi.fn() }
    render(
        <Table>
            <TableBody>
                <ContextMenu>
                    <ContextMenuTrigger asChild>
                        <TorrentRow torrent={torrent} selected={false} focused={false} {...calls} />
                    </ContextMenuTrigger>
                    <ContextMenuContent>
                        <ContextMenuItem>Rename</ContextMenuItem>
                    </ContextMenuContent>
                </ContextMenu>
            </TableBody>
        </Table>,
    )
    return calls
}

const cells = () => screen.getAllByRole("cell").map(({ textContent }) => textContent)

it("shows the torrent's values, and placeholders for missing ones", () => {
    renderRow({
        name: "Late Train",
        status: "queued",
        forceStart: true,
        progress: 1.2,
        error: "Disk full",
        contentPath: "/a/b",
    })
    const [, name, status, , , , , , ratio, addedAt, path] = cells()
    expect(name).toBe("Late Train120.0%·Disk full")
    expect([status, ratio, addedAt, path]).toEqual(["Forced", "0.00", "Unknown", "/a/b"])
})

it("a click on the checkbox doesn't count as a click on the row", async () => {
    const { onSelect, onFocus } = renderRow({ name: "Late Train" })
    await userEvent.click(screen.getByRole("checkbox", { name: "Select Late Train" }))
    expect(onSelect).toHaveBeenCalledExactlyOnceWith(true)
    expect(onFocus).not.toHaveBeenCalled()
    await userEvent.click(screen.getByText("Late Train"))
    expect(onFocus).toHaveBeenCalledExactlyOnceWith()
})

it("reports a right click before the context menu opens", async () => {
    const { onRightClick } = renderRow({ name: "Late Train" })
    onRightClick.mockImplementation(() => expect(screen.queryByRole("menuitem")).toBeNull())
    await userEvent.pointer({ keys: "[MouseRight]", target: screen.getByText("Late Train") })
    expect(await screen.findByRole("menuitem", { name: "Rename" })).toBeTruthy()
    expect(onRightClick).toHaveBeenCalledOnce()
})
