import { fireEvent, screen, waitFor } from "@testing-library/react"
import type { ReactNode } from "react"
import { afterEach, expect, test, vi } from "vitest"
import { passTime } from "@/core/browser/pass-time"
import { ContextMenu, ContextMenuContent, ContextMenuTrigger } from "@/ui/overlays/context-menu"
import { DropdownMenu } from "@/ui/overlays/dropdown-menu"
import { renderWithPlugins } from "../render-with-plugins"
import {
    PluginAnimeLibraryDropdownItems,
    PluginAnimePageButtons,
    PluginAnimePageDropdownItems,
    PluginEpisodeCardContextMenuItems,
    PluginEpisodeGridItemMenuItems,
    PluginMangaLibraryDropdownItems,
    PluginMangaPageButtons,
    PluginMangaPageDropdownItems,
    PluginMediaCardContextMenuItems,
} from "./plugin-action-slots"

const media = { id: 21 }
const episode = { episodeNumber: 3 }

afterEach(() => void vi.useRealTimers())

const buttons = () => screen.queryAllByRole("button").map((button) => button.textContent)
const menuItems = () => screen.queryAllByRole("menuitem").map((item) => item.textContent)

const inMenu = (children: ReactNode) => (
    <DropdownMenu defaultOpen trigger={<button type="button">More</button>}>
        {children}
    </DropdownMenu>
)

const inContextMenu = (children: ReactNode) => (
    <ContextMenu>
        <ContextMenuTrigger>Card</ContextMenuTrigger>
        <ContextMenuContent>{children}</ContextMenuContent>
    </ContextMenu>
)

function showContextMenu(children: ReactNode) {
    const plugins = renderWithPlugins(inContextMenu(children))
    fireEvent.contextMenu(screen.getByText("Card"))
    return plugins
}

test("groups buttons by plugin and keeps each plugin's order", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(<PluginAnimePageButtons media={media} />)
    const type = "action:anime-page-buttons:updated"
    await sendFromPlugin("ext10", type, { buttons: [{ id: "a", label: "Last" }] })
    await sendFromPlugin("ext2", type, {
        buttons: [{ id: "b", label: "Second", disabled: true }, { id: "a" }, { id: "c", label: "Gone" }],
    })
    expect(buttons()).toEqual(["Second", "???", "Gone", "Last"])

    await sendFromPlugin("ext2", type, { buttons: [{ id: "b", label: "Second", disabled: true }, { id: "a" }] })
    expect(buttons()).toEqual(["Second", "???", "Last"])
    fireEvent.click(screen.getByText("Second"))
    fireEvent.click(screen.getByText("Last"))
    await waitFor(() =>
        expect(sentToPlugins("action:clicked")).toEqual([["ext10", { actionId: "a", event: { media } }]]),
    )

    await sendFromPlugin("ext2", type, { buttons: null })
    expect(buttons()).toEqual(["Last"])
})

test("an item that fails to render doesn't affect the others, and appears once the plugin corrects it", async () => {
    vi.spyOn(console, "error").mockReturnValue()
    const { sendFromPlugin } = renderWithPlugins(<PluginAnimePageButtons media={media} />)
    const send = (style: object) =>
        sendFromPlugin("a", "action:anime-page-buttons:updated", {
            buttons: [
                { id: "1", label: "Styled", style },
                { id: "2", label: "Sound" },
            ],
        })
    await send({ length: "1" })
    expect(buttons()).toEqual(["Sound"])
    await send({ color: "red" })
    expect(buttons()).toEqual(["Styled", "Sound"])
})

const manga = { id: 7 }

test.each([
    { name: "anime-page-buttons", slot: <PluginAnimePageButtons media={media} />, event: { media } },
    { name: "manga-page-buttons", slot: <PluginMangaPageButtons media={manga} />, event: { media: manga } },
    {
        name: "anime-page-dropdown-items",
        slot: inMenu(<PluginAnimePageDropdownItems media={media} />),
        event: { media },
    },
    {
        name: "manga-page-dropdown-items",
        slot: inMenu(<PluginMangaPageDropdownItems media={manga} />),
        event: { media: manga },
    },
    { name: "anime-library-dropdown-items", slot: inMenu(<PluginAnimeLibraryDropdownItems />), event: {} },
    { name: "manga-library-dropdown-items", slot: inMenu(<PluginMangaLibraryDropdownItems />), event: {} },
    {
        name: "media-card-context-menu-items",
        slot: inContextMenu(<PluginMediaCardContextMenuItems for="anime" media={media} />),
        event: { media },
    },
    {
        name: "episode-card-context-menu-items",
        slot: inContextMenu(<PluginEpisodeCardContextMenuItems type="library" episode={episode} />),
        event: { episode },
    },
    {
        name: "episode-grid-item-menu-items",
        slot: inMenu(<PluginEpisodeGridItemMenuItems isDropdownMenu={false} type="library" episode={episode} />),
        event: { episode, type: "library" },
    },
] as const)("requests $name from plugins, and sends a click with its context", async ({ name, slot, event }) => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(slot)
    const card = screen.queryByText("Card")
    if (card) fireEvent.contextMenu(card)
    await waitFor(() => expect(sentToPlugins(`action:${name}:render`)).toEqual([["", {}]]))
    const item = { id: "1", label: "Sew", for: "both", type: "library" }
    await sendFromPlugin("tailor", `action:${name}:updated`, {
        [name.endsWith("buttons") ? "buttons" : "items"]: [item],
    })
    fireEvent.click(screen.getByText("Sew"))
    await waitFor(() => expect(sentToPlugins("action:clicked")).toEqual([["tailor", { actionId: "1", event }]]))
})

test("a hundred episodes that mount together send a single request", async () => {
    vi.useFakeTimers()
    const row = (number: number) => (
        <PluginEpisodeGridItemMenuItems key={number} isDropdownMenu type="library" episode={episode} />
    )
    const { sentToPlugins } = renderWithPlugins(Array.from({ length: 100 }, (_, number) => row(number)))
    await passTime(500)
    expect(sentToPlugins("action:episode-grid-item-menu-items:render")).toEqual([["", {}]])
})

test("a card shows only the items for its media type", async () => {
    const { sendFromPlugin } = showContextMenu(<PluginMediaCardContextMenuItems for="manga" media={media} />)
    expect(screen.queryByRole("separator")).toBeNull()
    await sendFromPlugin("a", "action:media-card-context-menu-items:updated", {
        items: [
            { id: "1", label: "Anime", for: "anime" },
            { id: "2", label: "Manga", for: "manga" },
            { id: "3", label: "Both", for: "both" },
        ],
    })
    expect(menuItems()).toEqual(["Manga", "Both"])
    expect(screen.getByRole("separator")).toBeTruthy()
})

const EPISODE_ITEMS = [
    { id: "1", label: "Library", type: "library" },
    { id: "2", label: "Stream", type: "torrentstream" },
    { id: "3", label: "Anywhere" },
]

test("an episode card also shows items without a type", async () => {
    const { sendFromPlugin } = showContextMenu(<PluginEpisodeCardContextMenuItems type="library" episode={episode} />)
    await sendFromPlugin("a", "action:episode-card-context-menu-items:updated", { items: EPISODE_ITEMS })
    expect(menuItems()).toEqual(["Library", "Anywhere"])
})

test("an episode row has a menu with only the items of its type", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(
        <PluginEpisodeGridItemMenuItems isDropdownMenu type="library" episode={episode} />,
    )
    expect(buttons()).toEqual([])
    await sendFromPlugin("a", "action:episode-grid-item-menu-items:updated", { items: EPISODE_ITEMS })
    fireEvent.keyDown(screen.getByRole("button"), { key: "Enter" })
    expect(menuItems()).toEqual(["Library"])
    fireEvent.click(screen.getByText("Library"))
    const pick = { actionId: "1", event: { episode, type: "library" } }
    await waitFor(() => expect(sentToPlugins("action:clicked")).toEqual([["a", pick]]))
})

test("the library menu requests items when it opens, and a click sends only the item's id", async () => {
    vi.useFakeTimers()
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(
        <DropdownMenu trigger={<button type="button">More</button>}>
            <PluginAnimeLibraryDropdownItems />
        </DropdownMenu>,
    )
    await passTime(500)
    expect(sentToPlugins("action:anime-library-dropdown-items:render")).toEqual([])
    fireEvent.keyDown(screen.getByText("More"), { key: "Enter" })
    await passTime(500)
    expect(sentToPlugins("action:anime-library-dropdown-items:render")).toHaveLength(1)

    await sendFromPlugin("a", "action:anime-library-dropdown-items:updated", { items: [{ id: 1, label: "Sort" }] })
    fireEvent.click(screen.getByText("Sort"))
    await passTime(500)
    expect(sentToPlugins("action:clicked")).toEqual([["a", { actionId: 1, event: {} }]])
})
