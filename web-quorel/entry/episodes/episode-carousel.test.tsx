import { act, render, screen } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { EpisodeCarousel, LongEpisodeCarousel } from "./episode-carousel"

afterEach(() => appStore.set(serverStatusAtom, undefined))

test.each(Object.entries({ EpisodeCarousel, LongEpisodeCarousel }))(
    "%s has a button for each slide, and the setting for smaller episode cards changes the size of its slides",
    (_, Carousel) => {
        render(<Carousel>{[<p key="4">Episode 4</p>]}</Carousel>)
        expect(screen.getByRole("button", { name: "Go to slide 1" })).toBeTruthy()
        const slideClass = () => screen.getByText("Episode 4").parentElement?.className
        const usualClass = slideClass()
        act(() => appStore.set(serverStatusAtom, { themeSettings: { smallerEpisodeCarouselSize: true } }))
        expect(slideClass()).not.toBe(usualClass)
    },
)
