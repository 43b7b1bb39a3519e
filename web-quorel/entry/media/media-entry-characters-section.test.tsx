/*
 * Renders the characters section with hand-made edges and checks which names become links and
 * which characters appear.
 */
import { render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import type { MediaCharacterEdge } from "@/core/records/anilist-details"
import { MediaEntryCharactersSection } from "./media-entry-characters-section"

function character(full: string, siteUrl?: string, role: MediaCharacterEdge["role"] = "MAIN"): MediaCharacterEdge {
    return { role, node: { name: { full }, siteUrl } }
}

function showCharacters(...edges: MediaCharacterEdge[]) {
    return render(<MediaEntryCharactersSection details={{ characters: { edges } }} />)
}

test("links a character's name only if the URL is a web address", () => {
    showCharacters(
        character("Sora", "https://anilist.co/character/1"),
        character("Trap", "javascript:alert(1)"),
        character("Nobody"),
    )
    // Comparing the whole list of links also proves that the other two names have none.
    expect(screen.getAllByRole("link").map((link) => link.textContent)).toEqual(["Sora"])
    expect(screen.getByText("Trap")).toBeTruthy()
    expect(screen.getByText("Nobody")).toBeTruthy()
})

test("shows at most ten characters, and no background characters", () => {
    // The background character comes first, so cutting to ten before filtering would leave only
    // nine sailors. The twelve sailors exceed the limit by two.
    const crowd = Array.from({ length: 12 }, (_, index) => character(`Sailor ${index}`, undefined, "SUPPORTING"))
    const { unmount } = showCharacters(character("Passer-by", undefined, "BACKGROUND"), ...crowd)
    expect(screen.queryByText("Passer-by")).toBeNull()
    expect(screen.getAllByText(/Sailor/)).toHaveLength(10)
    // Without this, the heading of the first render would still be in the document and the last
    // check would fail.
    unmount()

    showCharacters(character("Passer-by", undefined, "BACKGROUND"))
    expect(screen.queryByText("Characters")).toBeNull()
})
