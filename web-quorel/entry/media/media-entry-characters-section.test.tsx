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

test("a character's name leads only to pages of the web", () => {
    showCharacters(
        character("Sora", "https://anilist.co/character/1"),
        character("Trap", "javascript:alert(1)"),
        character("Nobody"),
    )
    expect(screen.getAllByRole("link").map((link) => link.textContent)).toEqual(["Sora"])
    expect(screen.getByText("Trap")).toBeTruthy()
    expect(screen.getByText("Nobody")).toBeTruthy()
})

test("only who matters is shown, ten at most", () => {
    const crowd = Array.from({ length: 12 }, (_, index) => character(`Sailor ${index}`, undefined, "SUPPORTING"))
    const { unmount } = showCharacters(character("Passer-by", undefined, "BACKGROUND"), ...crowd)
    expect(screen.queryByText("Passer-by")).toBeNull()
    expect(screen.getAllByText(/Sailor/)).toHaveLength(10)
    unmount()

    showCharacters(character("Passer-by", undefined, "BACKGROUND"))
    expect(screen.queryByText("Characters")).toBeNull()
})
