/*
 * Tests plugins' episode tabs from the plugin message to the rendered page. A small Page component
 * runs the host hook, which fills the shared atoms, and the reading hook, which takes tabs from
 * them. The tests send events as a plugin with a short id such as a or b, click what appears, and
 * compare the messages that go back. The last test renders the icon component alone.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from "@testing-library/react"
import { atom, Provider, useAtom } from "jotai"
import type { ReactNode } from "react"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { AnimeEntryView } from "@/entry/page/anime-entry-view"
import type { AnimeEntryPageView } from "@/entry/page/entry-page-view"
import { usePlayNext } from "@/playback/start/use-play-next"
import { renderWithPlugins } from "../render-with-plugins"
import { PluginEpisodeTabIcon } from "./plugin-episode-tab-icon"
import { pluginEpisodeTabRenderedIdsAtom, pluginEpisodeTabsAtom } from "./plugin-episode-tab-state"
import "./plugin-episode-tab-view"
import { usePluginEpisodeTabs } from "./use-plugin-episode-tabs"
import { usePluginEpisodeTabsHost } from "./use-plugin-episode-tabs-host"

const server = createFakeServer()
/**
 * The anime and the view are atoms and not component state, so that a test can set or read them
 * from outside Page.
 */
const mediaIdAtom = atom(21)
const viewAtom = atom<AnimeEntryPageView>("library")

// The store outlives a single test, so values that an earlier test left behind are reset. The
// episode collections aren't listed because the host hook clears them on mount.
beforeEach(() => {
    appStore.set(mediaIdAtom, 21)
    appStore.set(viewAtom, "library")
    appStore.set(pluginEpisodeTabsAtom, [])
    server.replies["GET /continuity/history"] = {}
})

/**
 * The two hooks exchange nothing directly; they meet in the atoms. The heading shows the selected
 * tab's name or None, which title reads.
 */
function Page() {
    const [mediaId] = useAtom(mediaIdAtom)
    const [currentView, setView] = useAtom(viewAtom)
    usePluginEpisodeTabsHost({ mediaId, currentView, setView })
    const { tabs, selectedTab } = usePluginEpisodeTabs({ mediaId, currentView })
    const media = { id: mediaId, title: { userPreferred: "Night Ferry" } }
    return (
        <>
            <h1>{selectedTab?.name ?? "None"}</h1>
            {tabs.map(({ name, viewId }) => (
                <button key={name} type="button" onClick={() => setView(viewId)}>
                    {name}
                </button>
            ))}
            {selectedTab && <AnimeEntryView view={currentView} entry={{ mediaId, media }} detailsLoading={false} />}
        </>
    )
}

const tabNames = () => screen.queryAllByRole("button").map((tab) => tab.textContent)
const findEpisode = () => document.querySelector("[data-episode-grid-item] [role=button]")
const title = () => screen.getByRole("heading").textContent

test("sorts tabs by plugin and name, and sends a selected episode to the tab's plugin", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(<Page />)
    // Comparing the whole list also checks that the request was sent just once.
    await waitFor(() => expect(sentToPlugins("anime:entry-episode-tabs:render")).toEqual([["", { mediaId: 21 }]]))
    await sendFromPlugin("b", "anime:entry-episode-tabs:updated", { tabs: [{ name: "Club" }] })
    // Plugin b was sent first, and Ep 10 comes before Ep 2, so the expected order can't result
    // from arrival order. Compared as plain text, Ep 10 would come first. The rendered ids, in
    // contrast, keep the order of arrival: b, then a.
    await sendFromPlugin("a", "anime:entry-episode-tabs:updated", { tabs: [{ name: "Ep 10" }, { name: "Ep 2" }] })
    expect(tabNames()).toEqual(["Ep 2", "Ep 10", "Club"])
    expect(appStore.get(pluginEpisodeTabRenderedIdsAtom)).toEqual(["b", "a"])

    fireEvent.click(screen.getByText("Club"))
    expect(title()).toBe("Club")
    await waitFor(() => expect(sentToPlugins("anime:entry-episode-tab:open")).toEqual([["b", { mediaId: 21 }]]))
    // Other state messages are in the list as well, for example those sent while the tab was still
    // closed, so this looks for one entry and not for an exact list.
    expect(sentToPlugins("anime:entry-episode-tab:state-changed")).toContainEqual(["b", { isOpen: true }])

    const episode = { type: "special" as const, episodeNumber: 1, aniDBEpisode: "S1" }
    await sendFromPlugin("b", "anime:entry-episode-tab:episode-collection", {
        episodeCollection: { episodes: [episode] },
    })
    await waitFor(() => expect(findEpisode()).not.toBeNull())
    expect(document.querySelector("[data-episode-carousel]")?.textContent).toContain("Night Ferry")
    fireEvent.click(findEpisode() as Element)
    // The message spells the field aniDbEpisode, while the episode record has aniDBEpisode. The
    // hook copies S1 from one to the other.
    const selection = { mediaId: 21, episodeNumber: 1, aniDbEpisode: "S1", episode }
    await waitFor(() => expect(sentToPlugins("anime:entry-episode-tab:select-episode")).toEqual([["b", selection]]))

    // The old episodes must be gone as soon as the anime changes, so this is checked without
    // waiting. The open message for 21 is still in the list, which is why the last entry is
    // compared.
    act(() => appStore.set(mediaIdAtom, 34))
    expect(findEpisode()).toBeNull()
    await waitFor(() => expect(sentToPlugins("anime:entry-episode-tab:open").at(-1)).toEqual(["b", { mediaId: 34 }]))
})

test("if the page was opened to play the next episode, a plugin's tab sends that episode to its plugin", async () => {
    const { sendFromPlugin, sentToPlugins } = renderWithPlugins(<Page />)
    // The provider makes the hook use appStore, the store that the tests read and write.
    const wrapper = ({ children }: { children: ReactNode }) => <Provider store={appStore}>{children}</Provider>
    const { result } = renderHook(usePlayNext, { wrapper })
    // Set before the tab opens. No episode is clicked in this test, so the selection it expects
    // can come just from the list's play-next step on mount.
    act(() => result.current.setPlayNext(21, () => {}))
    await sendFromPlugin("a", "anime:entry-episode-tabs:updated", { tabs: [{ name: "Club" }] })
    fireEvent.click(screen.getByText("Club"))
    const episodes = [{ type: "main" as const, episodeNumber: 1, progressNumber: 1 }]
    await sendFromPlugin("a", "anime:entry-episode-tab:episode-collection", { episodeCollection: { episodes } })
    await waitFor(() =>
        expect(sentToPlugins("anime:entry-episode-tab:select-episode")).toMatchObject([["a", { episodeNumber: 1 }]]),
    )
})

test("unloading a plugin removes its tab and switches to the library view", async () => {
    const { sendFromPlugin, push } = renderWithPlugins(<Page />)
    await sendFromPlugin("a", "anime:entry-episode-tabs:updated", { tabs: [{ name: "Club" }] })
    await sendFromPlugin("b", "anime:entry-episode-tabs:updated", { tabs: [{ name: "Diary" }] })
    fireEvent.click(screen.getByText("Club"))
    // The unloaded plugin owns the open tab, so the view has to change, while the tab of b must
    // remain.
    await push("plugin-unloaded", "a")
    expect(tabNames()).toEqual(["Diary"])
    expect(appStore.get(viewAtom)).toBe("library")
})

// Covers the three renderings: no icon gives the puzzle svg, a path or web address gives an image
// with that source, and markup gives a span.
test.each([
    [undefined, "svg"],
    ["/logo.png", "img[src='/logo.png']"],
    ["https://a.example/logo.png", "img[src='https://a.example/logo.png']"],
    ["<svg><path d='M0 0'/></svg>", "span[aria-hidden]"],
])("renders the icon %j", (icon, selector) => {
    const { container } = render(<PluginEpisodeTabIcon icon={icon} />)
    expect(container.querySelector(selector)).toBeTruthy()
})
