import { render } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { describeEpisodeRow } from "./episode-command-row"

afterEach(() => appStore.set(serverStatusAtom, undefined))

test.each([
    { episodeNumber: 3, hideAnimeSpoilers: false, text: "Episode 3 - The ferry" },
    { episodeNumber: 3, hideAnimeSpoilers: true, text: "Episode 3 " },
    { episodeNumber: 2, hideAnimeSpoilers: true, text: "Episode 2 - The ferry" },
])(
    'with a progress of 2 and `hideAnimeSpoilers` set to $hideAnimeSpoilers, the command palette shows "$text"',
    (shown) => {
        const { episodeNumber, hideAnimeSpoilers, text } = shown
        appStore.set(serverStatusAtom, { themeSettings: { hideAnimeSpoilers } })
        const episode = { episodeNumber, displayTitle: `Episode ${episodeNumber}`, episodeTitle: "The ferry" }
        const row = describeEpisodeRow(episode, { mediaId: 21, listData: { progress: 2 } })
        expect(render(row.render()).container.textContent).toBe(text)
        expect(row.value).not.toContain("ferry")
    },
)
