/*
 * Checks the color bands of scores and the way the audience score is displayed, hidden and
 * revealed.
 */
import { fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { AudienceScore, scoreColorClass } from "./media-score"

afterEach(() => appStore.set(serverStatusAtom, undefined))

// Each row holds the highest and lowest score of a band, so a limit moved by one point fails. For
// example, 81 has to be green while 82 is indigo.
test.each([
    { scores: [100, 82], audience: "indigo-300", user: "indigo" },
    { scores: [81, 70], audience: "score-700", user: "green" },
    { scores: [69, 60], audience: "score-600", user: "lime" },
    { scores: [59, 40], audience: "score-500", user: "amber" },
    { scores: [39, 1], audience: "score-300", user: "red" },
])(
    "the scores $scores are $user as user scores, and also share one color as audience scores",
    ({ scores, audience, user }) => {
        for (const score of scores) {
            expect(scoreColorClass(score, "audience")).toContain(audience)
            expect(scoreColorClass(score, "user")).toContain(`bg-${user}-`)
        }
    },
)

test("shows the score out of 10, or hides it until a click if the user's settings say so", () => {
    const { rerender } = render(<AudienceScore meanScore={80} />)
    expect(screen.getByText("8")).toBeTruthy()

    appStore.set(serverStatusAtom, { settings: { anilist: { hideAudienceScore: true } } })
    rerender(<AudienceScore meanScore={73} />)
    // The score must be missing from the document, not just invisible, until the button is
    // clicked.
    expect(screen.queryByText("7.3")).toBeNull()
    fireEvent.click(screen.getByRole("button", { name: "Show audience score" }))
    expect(screen.getByText("7.3")).toBeTruthy()

    // A mean score of 0 counts as missing, so even the button that reveals it disappears.
    rerender(<AudienceScore meanScore={0} />)
    expect(screen.queryByRole("button")).toBeNull()
})
