import { fireEvent, render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { EpisodeInfoModal, type EpisodeInfoModalProps } from "./episode-info-modal"

test.each<{ props: EpisodeInfoModalProps; texts: string[] }>([
    {
        props: { episodeTitle: "The toll`s due", length: 24 },
        texts: ["The toll's due", "Unknown airing date - 24 minutes"],
    },
    { props: { filename: "4.mkv", airDate: "2024-03-05" }, texts: ["2024-03-05 - N/A minutes", "No summary", "4.mkv"] },
])("shows $texts", ({ props, texts }) => {
    render(<EpisodeInfoModal {...props} />)
    fireEvent.click(screen.getByRole("button"))
    for (const text of texts) expect(screen.getByText(text)).toBeTruthy()
})

test("renders no button if only the air date is known", () => {
    render(<EpisodeInfoModal airDate="2024-03-05" />)
    expect(screen.queryByRole("button")).toBeNull()
})
