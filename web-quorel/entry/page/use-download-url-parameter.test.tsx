import { cleanup } from "@testing-library/react"
import { getDefaultStore } from "jotai"
import { expect, test } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { torrentSearchDrawerTypeAtom, torrentSearchEpisodeNumberAtom } from "@/torrents/torrent-search-state"
import { useDownloadUrlParameter } from "./use-download-url-parameter"

function Page() {
    useDownloadUrlParameter()
    return null
}

test.each([
    ["/entry?id=7&download=true&tab=library", "/entry?id=7", "download", undefined],
    ["/entry?id=7&download=8", "/entry?id=7", "download", 8],
    ["/entry?id=7&tab=library", "/entry?id=7&tab=library", undefined, undefined],
])("the URL %s becomes %s; torrent search type: %s, episode: %s", async (address, shown, type, episode) => {
    getDefaultStore().set(torrentSearchEpisodeNumberAtom, undefined)
    const { history } = await renderOnTestPage(<Page />, address)
    expect(history.location.href).toBe(shown)
    expect(getDefaultStore().get(torrentSearchDrawerTypeAtom)).toBe(type)
    expect(getDefaultStore().get(torrentSearchEpisodeNumberAtom)).toBe(episode)
    cleanup()
    expect(getDefaultStore().get(torrentSearchDrawerTypeAtom)).toBeUndefined()
})
