import { fireEvent, render, screen } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { EpisodeNumberGrid } from "./episode-number-grid"

const episodes = [{ id: "ice.mkv", number: 3, title: "Thin Ice" }, null, { number: 1 }, { number: 2, isFiller: true }]

test.each([false, true])("sorts the episodes, and selects one on click unless disabled: %s", (disabled) => {
    const onEpisodeSelect = vi.fn()
    render(
        <EpisodeNumberGrid
            mediaId={1}
            episodes={episodes}
            currentEpisodeNumber={1}
            onEpisodeSelect={onEpisodeSelect}
            getEpisodeId={({ number }) => `episode-${number}`}
            disabled={disabled}
        />,
    )
    const buttons = screen.getAllByRole("button")
    expect(buttons.map(({ textContent, title }) => [textContent, title])).toEqual([
        ["1", "Episode 1"],
        ["2", "Episode 2"],
        ["3", "Thin Ice"],
    ])
    const current = buttons.filter((button) => button.matches("[aria-current]"))
    expect(current.map(({ textContent }) => textContent)).toEqual(["1"])
    fireEvent.click(screen.getByTitle("Thin Ice"))
    expect(onEpisodeSelect.mock.calls).toEqual(disabled ? [] : [[3, "episode-3", "ice.mkv"]])
})

test.each([
    [0, []],
    [1, ["0"]],
    [2, ["0", "1"]],
])("with a progress of %i, marks the episodes %j as watched, but no special", (progress, watched) => {
    render(
        <EpisodeNumberGrid
            mediaId={1}
            episodes={[
                { number: 0, progressNumber: 1 },
                { number: 1, progressNumber: 2 },
                { id: "special.mkv", number: 1, progressNumber: 0 },
                { number: 2, progressNumber: 3 },
            ]}
            currentEpisodeNumber={null}
            onEpisodeSelect={() => {}}
            getEpisodeId={({ number }) => `episode-${number}`}
            progress={progress}
        />,
    )
    const isMuted = ({ className }: Element) => className.split(" ").includes("text-muted")
    expect(
        screen
            .getAllByRole("button")
            .filter(isMuted)
            .map(({ textContent }) => textContent),
    ).toEqual(watched)
})
