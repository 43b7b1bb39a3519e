import { screen } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { MediaRanking } from "@/core/records/anilist-details"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { AnimeEntryRankings } from "./anime-entry-rankings"

afterEach(() => appStore.set(serverStatusAtom, undefined))

const season = { season: "WINTER", year: 2024, format: "TV" } as const
const seasonRated: MediaRanking = { rank: 3, type: "RATED", ...season }
const seasonPopular: MediaRanking = { rank: 10, type: "POPULAR", ...season }
const allTime = (rank: number, format: MediaRanking["format"]): MediaRanking => ({
    rank,
    type: "RATED",
    allTime: true,
    format,
})

test.each([
    { rankings: [seasonRated], badges: {} },
    { rankings: [seasonRated, allTime(150, "TV")], badges: {} },
    {
        rankings: [seasonRated, seasonPopular],
        badges: { "#3 Winter 2024": "/search?sorting=SCORE_DESC&format=TV&season=WINTER&year=2024" },
    },
    {
        rankings: [{ ...seasonPopular, rank: 11 }, seasonPopular],
        badges: { "#10 Popular Winter 2024": "/search?sorting=POPULARITY_DESC&format=TV&year=2024&season=WINTER" },
    },
    {
        rankings: [allTime(12, "TV_SHORT")],
        badges: { "#12 Highest Rated TV SHORT": "/search?sorting=SCORE_DESC&format=TV_SHORT" },
    },
    {
        type: "manga" as const,
        rankings: [allTime(12, "ONE_SHOT")],
        badges: { "#12 Highest Rated ONE SHOT": "/search?sorting=SCORE_DESC&type=manga&format=ONE_SHOT" },
    },
    {
        rankings: [allTime(12, "TV"), seasonRated],
        badges: {
            "#12 Highest Rated": "/search?sorting=SCORE_DESC&format=TV",
            "#3 Winter 2024": "/search?sorting=SCORE_DESC&format=TV&season=WINTER&year=2024",
        },
    },
])("shows the badges $badges", async ({ type = "anime" as const, rankings, badges }) => {
    await renderOnTestPage(<AnimeEntryRankings type={type} rankings={rankings} />)
    const links = screen.queryAllByRole("link")
    expect(Object.fromEntries(links.map((link) => [link.textContent, link.getAttribute("href")]))).toEqual(badges)
})

test("rankings aren't links while offline", async () => {
    appStore.set(serverStatusAtom, { isOffline: true })
    await renderOnTestPage(<AnimeEntryRankings type="anime" rankings={[seasonPopular]} />)
    expect(screen.getByText(/#10 Popular/)).toBeTruthy()
    expect(screen.queryByRole("link")).toBeNull()
})
