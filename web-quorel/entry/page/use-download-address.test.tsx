import { cleanup } from "@testing-library/react"
import { getDefaultStore } from "jotai"
import { expect, test } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { useDownloadAddress } from "./use-download-address"

function Page() {
    useDownloadAddress()
    return null
}

test.each([
    ["/entry?id=7&download=true&tab=library", "/entry?id=7", "download"],
    ["/entry?id=7&tab=library", "/entry?id=7&tab=library", undefined],
])("%s becomes %s and opens the search for: %s", async (address, shown, type) => {
    const { history } = await renderOnTestPage(<Page />, address)
    expect(history.location.href).toBe(shown)
    expect(getDefaultStore().get(torrentSearchDrawerTypeAtom)).toBe(type)
    cleanup()
    expect(getDefaultStore().get(torrentSearchDrawerTypeAtom)).toBeUndefined()
})
