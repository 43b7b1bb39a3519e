/*
 * Drives the player with keys, clicks, touches and pointer events, and checks the document, the
 * video element, the stores, the page's callbacks and the requests to a fake server. A test first
 * opens a player, usually with watch, then moves the video with goTo and reads the text shown over
 * it with message. The numbers rely on a film of 1000 s with three chapters: Opening until 90 s,
 * Part A until 900 s, and Ending. Where a result depends on a media event such as ratechange or
 * volumechange, the test fires it itself after the action.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { MEDIA_CORE_PREFERENCES_DEFAULTS, mediaCorePreferencesAtom } from "@/core/state/media-core-preferences"
import { serverStatusAtom } from "@/core/state/server-status"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import {
    watchPartyChatCollapsedAtom,
    watchPartyChatInPlayerAtom,
    watchPartyChatUnreadCountAtom,
} from "@/playback/covena/watch-party-chat-state"
import { Anime4KManager } from "../picture/anime4k-manager"
import { PreviewManager } from "../picture/preview-manager"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"
import type { LibassLayer } from "../subtitles/libass-layer"
import { SubtitleManager } from "../subtitles/subtitle-manager"
import {
    click,
    createPagePlayer,
    createPlayerServer,
    FILM,
    isFullscreen,
    loadVideo,
    message,
    press,
    STREAM,
    watch,
} from "./open-test-player"

// Vitest moves this call above the imports, so the player's own code gets the mock as well.
vi.mock("../stream/hls-player")

/**
 * Shared by the tests. They read the received requests from its events, and change its answers
 * through replies and refused.
 */
const server = createPlayerServer()

/** Selects options in a section of the open settings menu, and returns to the menu's top level. */
function choose(section: string, ...options: (string | RegExp)[]) {
    // A row's text also contains its current value, as in "Auto PlayOff", so only the start can be
    // matched. The name goes into the pattern unescaped and must not contain special characters.
    click(new RegExp(`^${section}`))
    for (const option of options) click(option)
    // Inside a section, the button with the plain section name leads back. Without this click, the
    // next call wouldn't find its row.
    click(section)
}

test("the menus report the selected quality, source and subtitles to the page", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const callbacks = { onHlsQualityChange: vi.fn(), onVideoSourceChange: vi.fn(), onSubtitlePreferenceChange: vi.fn() }
    const { rerender } = await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "hls" }, callbacks))
    // The player must be attached to the stream before the manifest is reported, or the report
    // could come too early.
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    const levels = [1080, 480].map((height) => ({ height, bitrate: height * 1000 }))
    // The levels keep this order, so 1080p is level 0 and 480p is level 1. In hls.js, level -1
    // stands for automatic selection.
    act(() => hls.report("hlsManifestParsed", { levels, audioTracks: [] }))
    click("Quality")
    const levelAfter = (option: string | RegExp) => {
        click(option)
        return hls.player.currentLevel
    }
    expect([levelAfter(/^480p/), levelAfter("Auto")]).toEqual([1, -1])
    // The page gets the names of the qualities, not the level numbers that the HLS player gets.
    expect(callbacks.onHlsQualityChange.mock.calls).toEqual([["480p"], ["auto"]])

    const videoSources = ["1080p", "720p"].map((resolution, index) => ({ index, resolution }))
    const { subtitleTracks } = FILM
    // The same page now gets another stream with two sources instead of HLS levels. The selected
    // source is 1, so 720p must be the pressed button before anything is clicked.
    rerender(createPagePlayer({ ...STREAM, id: "b", videoSources, selectedVideoSource: 1, subtitleTracks }, callbacks))
    screen.getByRole("button", { name: "720p", pressed: true })
    click("1080p")
    expect(callbacks.onVideoSourceChange).toHaveBeenCalledExactlyOnceWith(videoSources[0])
    await loadVideo()
    click("Subtitles")
    click("French")
    click("Off")
    // A track is reported by its label, and turning subtitles off is reported as null, so the page
    // can tell "off" from "no choice made".
    expect(callbacks.onSubtitlePreferenceChange.mock.calls).toEqual([[{ label: "French" }], [null]])
})

test("each key for seeking jumps to its position, shows it and continues playback", async () => {
    const { video, goTo } = await watch()
    // Each jump starts at 100 s, inside Part A. A goes back 30 s and the left arrow 2 s. E goes to
    // the next chapter at 900 s, and Q to the previous one at 0 s, not to the start of Part A at
    // 90 s. Digit 3 means 30% of 1000 s, and the comma goes back one frame at 24 frames per
    // second.
    const expected = {
        KeyA: [70, "1:10 / 16:40"],
        ArrowLeft: [98, "1:38 / 16:40"],
        KeyE: [900, "Chapter: Ending"],
        KeyQ: [0, "Chapter: Opening"],
        Home: [0, "Beginning"],
        End: [1000, "End"],
        Digit3: [300, "5:00 / 16:40"],
        Comma: [100 - 1 / 24, "Previous Frame"],
    }
    const jumps = Object.keys(expected).map((code) => {
        // Goes back to 100 s before each key, so that one jump doesn't affect the expected
        // position of the next.
        goTo(100)
        press(code)
        fireEvent.timeUpdate(video)
        return [code, [video.currentTime, message()]]
    })
    expect(Object.fromEntries(jumps)).toEqual(expected)
    expect(video.paused).toBe(false)
})

test("keys change the volume, the speed and the tracks", async () => {
    const { store, video, audioTracks } = await watch()
    // Presses a key and returns the message that it causes. Without a message, the result is read
    // from the video, where being muted hides the volume.
    const after = (code: string, options = {}) => {
        press(code, options)
        return message() ?? (video.muted ? "muted" : video.volume)
    }
    const volumes = ["ArrowDown", "KeyM", "KeyM", "KeyM", "ArrowUp"].map((code) => after(code))
    // One step is 0.05. The volume goes from 1 to 0.95, and unmuting restores 0.95. The last key
    // is pressed while the video is muted: it unmutes and raises the volume in one go, 0.95 + 0.05
    // = 1.
    expect(volumes).toEqual([0.95, "muted", 0.95, "muted", 1])
    expect(after("BracketLeft")).toBe("Speed: 0.90x")
    // The speed is saved as a preference in response to this event, not to the key itself.
    fireEvent.rateChange(video)
    expect(store.get(mediaCorePreferencesAtom).playbackRate).toBe(0.9)
    // The volume is already at its maximum here. With Shift, the arrow raises the boost instead,
    // in steps of 25%.
    expect(after("ArrowUp", { shiftKey: true })).toBe("Volume Boost: 125%")
    expect(after("ArrowUp", { shiftKey: true })).toBe("Volume Boost: 150%")
    // The subtitles load asynchronously. Waiting for the first line makes sure that English is the
    // active track before J moves on to the next one.
    await screen.findByText("English line")
    expect(after("KeyJ")).toBe("Subtitles: French")
    await screen.findByText("French line")
    // French is the last track, so the next press turns subtitles off instead of starting again at
    // English. The audio tracks below have no "off" and go round from Commentary to Japanese.
    expect(after("KeyJ")).toBe("Subtitles: Off")
    expect(screen.queryByText("French line")).toBeNull()
    expect(after("KeyK")).toBe("Audio: Commentary")
    expect(audioTracks[1]?.enabled).toBe(true)
    expect(after("KeyK")).toBe("Audio: Japanese")
})

test("keys show statistics and the episode's characters", async () => {
    await watch()
    press("KeyZ")
    await screen.findByText("Stats for Nerds")
    press("KeyZ")
    expect(screen.queryByText("Stats for Nerds")).toBeNull()
    press("KeyH")
    screen.getByText("Characters")
})

test.each([1280, 390])(
    "in a window %d pixels wide, the control bar's buttons have their effects",
    async (innerWidth) => {
        // Must come before the player is rendered, so that it has the layout for this width from
        // the start.
        vi.stubGlobal("innerWidth", innerWidth)
        const { video, audioTracks, goTo } = await watch()
        goTo(100)
        click("Pause")
        click("Mute")
        click("Full screen")
        expect([video.paused, video.muted, isFullscreen()]).toEqual([true, true, true])
        // The button's label follows the video's volumechange event, so it still has to be fired
        // after the click on "Mute".
        fireEvent.volumeChange(video)
        screen.getByRole("button", { name: "Unmute" })
        click("Play")
        expect(video.paused).toBe(false)
        click(/^1:40/)
        // A click on the time switches from the elapsed to the remaining time, 1000 - 100 = 900 s
        // or 15:00, and a second click switches back.
        click(/^-15:00/)
        screen.getByRole("button", { name: /^1:40/ })
        click("Audio")
        // In full screen, the browser shows only the full-screen element and what it contains. A
        // menu rendered elsewhere in the document would be invisible.
        expect(document.fullscreenElement?.contains(screen.getByText("Commentary"))).toBe(true)
        click("Commentary")
        // Selecting an audio track also seeks back by one second, from 100 s to 99 s.
        expect([audioTracks[1]?.enabled, video.currentTime]).toEqual([true, 99])
        // The menu marks the active track after the track list reports a change, which the test
        // does here.
        act(() => void audioTracks.dispatchEvent(new Event("change")))
        screen.getByRole("button", { name: "Commentary", pressed: true })
    },
)

test("on a phone, the controls disappear during playback, a swipe shows only the timeline, and a tap shows everything", async () => {
    vi.stubGlobal("innerWidth", 390)
    const { video, goTo } = await watch()
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    // Returns which of the two bars are in place. A hidden bar stays in the document but is moved
    // away, so looking for its elements wouldn't tell.
    const visibleParts = () =>
        ["top", "bottom"].filter((part) => {
            const bar = document.querySelector<HTMLElement>(`[data-vc-element=mobile-control-bar-${part}-section]`)
            return bar?.style.transform === "translateY(0px)"
        })
    const areButtonsHidden = () =>
        document.querySelector("[data-vc-element=mobile-control-bar-bottom-content].invisible") !== null
    await waitFor(() => expect(visibleParts()).toEqual([]))
    // At its start, an opening can be skipped without tapping the video first.
    goTo(5)
    screen.getByRole("button", { name: "Skip Opening" })
    goTo(50)
    // The opening lasts until 90 s, so at 50 s the button is gone although the opening still
    // plays.
    expect(screen.queryByRole("button", { name: "Skip Opening" })).toBeNull()

    // Moves a finger by 195 px, half of the window's 390 px, and leaves it on the screen so that
    // the state during the swipe can be checked.
    const swipe = (element: Element) => {
        fireEvent.touchStart(element, { touches: [{ clientX: 0, clientY: 0 }] })
        fireEvent.touchMove(element, { touches: [{ clientX: 195, clientY: 0 }] })
    }
    // The timeline handles touches itself.
    swipe(timeline)
    expect(visibleParts()).toEqual([])
    swipe(video)
    expect([visibleParts(), areButtonsHidden()]).toEqual([["bottom"], true])
    // Half the width stands for half the duration, so the target is 50 + 500 = 550 s, or 55%.
    // While the finger is down, only the timeline shows it. The video stays at 50 s until the
    // touch ends.
    expect([timeline.getAttribute("aria-valuetext"), video.currentTime]).toEqual(["55%", 50])
    fireEvent.touchEnd(video)
    expect([visibleParts(), video.currentTime]).toEqual([["top", "bottom"], 550])
    await waitFor(() => expect(areButtonsHidden()).toBe(false))

    click("Settings")
    click("Preferences")
    await screen.findByRole("tab", { name: "Subtitles & Audio", selected: true })
    // Only players in a page have this setting.
    expect(screen.queryByRole("switch", { name: "Convert Soft Subs to ASS" })).toBeNull()
})

test("the titles and the mouse pointer disappear during playback until the mouse moves", async () => {
    // Movies have the same title twice, which must appear only once.
    const { video } = await watch({ episode: { displayTitle: "Night Signal", episodeTitle: "Night Signal" } })
    // Returns whether the title and the mouse pointer are visible. The query for the title throws
    // if it finds two, so it also proves that equal titles appear once.
    const isVisible = () => [
        screen.getByText("Night Signal").closest("[data-vc-element=control-bar-top-section][inert]") === null,
        document.querySelector("[data-vc-element=container].cursor-none") === null,
    ]
    await waitFor(() => expect(isVisible()).toEqual([false, false]))
    fireEvent.pointerMove(video, { clientX: 50 })
    expect(isVisible()).toEqual([true, true])
})

test("a click on the video pauses it unless a menu is open, and a double click enters full screen", async () => {
    // Otherwise, the clicks could be too far apart on a busy machine.
    vi.useFakeTimers({ toFake: ["performance"] })
    const { video } = await watch()
    const clickVideo = () => {
        fireEvent.click(video)
        return [video.paused, isFullscreen()]
    }
    click("Settings")
    // With the menu open, a click on the video neither pauses it nor counts as the first half of a
    // double click.
    expect(clickVideo()).toEqual([false, false])
    click("Settings")
    vi.advanceTimersByTime(500)
    // This click can be the one that closed the menu.
    expect(clickVideo()).toEqual([false, false])
    fireEvent.contextMenu(video)
    vi.advanceTimersByTime(1000)
    // Both clicks happen at the same fake time and form a double click. The first one pauses at
    // once, without waiting for a second. The second one resumes playback and enters full screen,
    // so a double click leaves the video playing.
    expect([clickVideo(), clickVideo()]).toEqual([
        [true, false],
        [false, true],
    ])
})

test("the control bar is visible, below the subtitles, while the video is paused, a menu is open, or the pointer or the focus is on the bar", async () => {
    await watch()
    const [player, bar] = ["container", "control-bar"].map(
        (name) => document.querySelector(`[data-vc-element=${name}]`) as HTMLElement,
    ) as [HTMLElement, HTMLElement]
    // Applies a change and returns whether the bar is visible. It also checks at every step that
    // the subtitles are lifted exactly when the bar is visible, so the two can't get out of step
    // unnoticed.
    const isVisibleAfter = (change: () => unknown) => {
        act(() => void change())
        const isVisible = bar.dataset.vcStateVisible === "true"
        const areSubtitlesLifted = player.style.getPropertyValue("--vc-caption-lift") !== "0px"
        expect(areSubtitlesLifted).toBe(isVisible)
        return isVisible
    }
    // The changes come in pairs that start and end one reason for the bar to be visible. As each
    // pair ends with a hidden bar, every reason is tested alone, and the order matters. The
    // pointer events go directly to the bar because entering and leaving don't bubble.
    const changes = [
        () => press("Space"),
        () => press("Space"),
        () => click("Settings"),
        () => click("Settings"),
        () => bar.dispatchEvent(new PointerEvent("pointerenter")),
        () => bar.dispatchEvent(new PointerEvent("pointerleave")),
        () => screen.getByRole("button", { name: "Mute" }).focus(),
        () => screen.getByRole("button", { name: "Mute" }).blur(),
    ]
    expect(changes.map(isVisibleAfter)).toEqual([true, false, true, false, true, false, true, false])
})

test("the settings menu changes the speed, upscaling, the volume boost and what happens automatically", async () => {
    // The spy still calls the real method and merely records the arguments.
    const upscale = vi.spyOn(Anime4KManager.prototype, "setOption")
    const { store, video, goTo } = await watch()
    press("BracketRight")
    goTo(100)
    // The current speed is a button that opens its section of the menu.
    click("1.10x")
    click("1.5")
    expect(video.playbackRate).toBe(1.5)
    // Lets the player save the new speed, which the comparison with the stored preferences below
    // needs.
    fireEvent.rateChange(video)
    click("Playback Speed")
    choose("Anime4K", "Mode B")
    expect(upscale.mock.lastCall?.[0]).toBe("mode-b")
    choose("Volume Boost", "150%")
    choose("Auto Play", "Off")
    choose("Auto Next", "Off")
    const changes = { playbackRate: 1.5, volumeBoost: 1.5, autoPlay: false, autoNext: false }
    // Compares all preferences and not just the changed ones, so a menu option that also alters
    // another preference fails the test.
    expect(store.get(mediaCorePreferencesAtom)).toEqual({ ...MEDIA_CORE_PREFERENCES_DEFAULTS, ...changes })
    const rows = [...document.querySelectorAll("[data-vc-element=menu-option]")].map(({ textContent }) => textContent)
    const values = ["Playback Speed1.50x", "Volume Boost150%", "Auto PlayOff", "Auto NextOff", "Anime4KMode B"]
    expect(rows).toEqual(expect.arrayContaining(values))
    click("Mini-player")
    // Entering the mini-player passes the option on again with the new state, so that upscaling
    // can take the size of the player into account.
    expect(upscale.mock.lastCall).toEqual(["mode-b", { isMiniPlayer: true, isPip: false, seeking: false }])
    click("Expand the player")
    // The settings menu was open before the switch to the mini-player, and must not come back when
    // the player expands.
    expect(screen.queryByRole("button", { name: "Preferences" })).toBeNull()
})

test("a button skips openings and the user's own patterns, and a setting skips them automatically", async () => {
    const { store, video, goTo } = await watch()
    // While the video plays, the button is only visible for a moment.
    click("Pause")
    goTo(10)
    click("Skip Opening")
    expect(video.currentTime).toBe(90)
    // The position is now 90 s, in Part A, which isn't skippable by default.
    expect(screen.queryByRole("button", { name: /^Skip/ })).toBeNull()
    // The pattern is in lower case and still matches "Part A", so case is ignored.
    act(() => store.set(mediaCorePreferencesAtom, { ...MEDIA_CORE_PREFERENCES_DEFAULTS, skipPatterns: "^part" }))
    click("Skip Part A")
    expect(video.currentTime).toBe(900)
    click("Settings")
    choose("Skip OP/ED", "On")
    // The previous skip ended at 900 s, where the Ending starts. Turning the setting on there
    // skips it at once to 1000 s, without a click.
    expect([video.currentTime, message()]).toEqual([1000, "Skipped Ending"])
})

test("without chapters, a key and a button skip the opening and the ending at the times that the page provides", async () => {
    vi.useFakeTimers({ toFake: ["performance"] })
    const aniSkipData = {
        op: { interval: { startTime: 60, endTime: 150 } },
        ed: { interval: { startTime: 800, endTime: 890 } },
    }
    await renderOnTestPage(createPagePlayer(STREAM, { aniSkipData }))
    const { video, goTo } = await loadVideo()
    click("Pause")
    // Each time lies inside its interval. For example, D at 70 s, between 60 s and 150 s, jumps to
    // 150 s.
    for (const [time, end, name] of [
        [70, 150, "Opening"],
        [810, 890, "Ending"],
    ] as const) {
        goTo(time)
        // Keys seek at most every 100 ms.
        vi.advanceTimersByTime(100)
        press("KeyD")
        expect(video.currentTime).toBe(end)
        // The key has already left the interval, so go back into it to test the button.
        goTo(time + 1)
        click(`Skip ${name}`)
        expect(video.currentTime).toBe(end)
    }
})

test("the timeline shows the position and what is under the pointer, and its markers seek to the ends of chapters", async () => {
    // Keeps the function that completes each request, by segment, so the test decides when and in
    // which order the thumbnails arrive.
    const thumbnails = new Map<number, (address: string) => void>()
    vi.spyOn(PreviewManager.prototype, "retrievePreviewForSegment").mockImplementation(
        (segment) => new Promise((resolve) => thumbnails.set(segment, resolve)),
    )
    const { video, goTo } = await watch()
    // Pretends that the first 900 s have loaded, which is exactly the end of the second chapter.
    Object.defineProperty(video, "buffered", { value: { length: 1, start: () => 0, end: () => 900 } })
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    goTo(250)
    expect(timeline.getAttribute("aria-valuetext")).toBe("25%")
    // The first two of the three chapters have loaded completely.
    expect(timeline.querySelectorAll("[data-vc-for=buffer][style*='(0%)']")).toHaveLength(2)
    // Makes the timeline 100 px wide, so one pixel stands for 10 s of the film.
    timeline.getBoundingClientRect = () => new DOMRect(0, 0, 100, 32)
    fireEvent.pointerMove(timeline, { clientX: 80 })
    // Pixel 80 is 800 s. A segment covers 4 s, so this is segment 800 / 4 = 200.
    await waitFor(() => expect([...thumbnails.keys()]).toEqual([200]))
    fireEvent.pointerMove(timeline, { clientX: 50 })
    // Pixel 50 is 500 s, or 8:20, which lies in Part A and in segment 125.
    expect(document.querySelector("[data-vc-element=preview-tooltip]")?.textContent).toBe("Part A8:20")
    await waitFor(() => expect([...thumbnails.keys()]).toEqual([200, 125]))
    await act(async () => {
        // The thumbnail for the current position arrives first and the one for the earlier
        // position last. The late one must not replace the image.
        for (const segment of [125, 200]) thumbnails.get(segment)?.(`/${segment}.webp`)
    })
    expect(screen.getByAltText("Preview").getAttribute("src")).toBe("/125.webp")
    click("Seek to end of chapter 1")
    expect(video.currentTime).toBe(90)
})

test("guests in a watch party can't seek on the timeline or skip the opening", async () => {
    const { store, video, goTo } = await watch()
    click("Pause")
    // The user counts as a guest because the peer ID from the connection to the host is among the
    // session's participants.
    const guest = { hostConnectionStatus: { peerId: "ren" }, currentWatchPartySession: { participants: { ren: {} } } }
    act(() => store.set(covenaStatusAtom, guest))
    goTo(10)
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    // The drag below needs a pointer capture method and a timeline with a width. At 100 px, it
    // would end at 600 s if guests could seek.
    Object.assign(timeline, { setPointerCapture: () => {}, getBoundingClientRect: () => new DOMRect(0, 0, 100, 32) })
    fireEvent.pointerDown(timeline, { clientX: 50 })
    fireEvent.pointerMove(timeline, { clientX: 60 })
    fireEvent.lostPointerCapture(timeline)
    click("Seek to end of chapter 1")
    expect(video.currentTime).toBe(10)
    // At 10 s, in the opening, the button would be there for anyone who may seek.
    expect(screen.queryByRole("button", { name: "Skip Opening" })).toBeNull()
})

test("captions follow the selected track, delay and styles", async () => {
    const { goTo } = await watch()
    // Looks the element up on each call, so a check never reads an overlay that has been replaced.
    const captions = () => document.getElementById("video-core-captions-overlay")
    click("Subtitles")
    click("French")
    await waitFor(() => expect(captions()?.textContent).toBe("French line"))
    click("Caption Styles")
    choose("Text Color", "Yellow")
    choose("Font Size", "Large")
    choose("Background", "50%", "Gray")
    screen.getByRole("button", { name: /^Background ?50%, Gray/ })
    choose("Shadow", "Small", "Pink")
    // The color #80808080 is the gray #808080 followed by the opacity: hexadecimal 80 is 128 of
    // 255, about 50%. The pattern also requires the properties to be in this order.
    expect(captions()?.style.cssText).toMatch(
        /--cue-color: #FFD700.*--cue-bg-color: #80808080.*--cue-text-shadow: 1px 1px 2px #FF69B4.*--cue-font-size: .* 5.7\)/,
    )

    click("Caption Styles")
    // Without a delay, no line is due at 20.4 s. A delay shows lines later, so 0.5 s brings up
    // what belongs to 19.9 s, and 1 s what belongs to 19.4 s. "+0.5" adds to the current delay,
    // while the other options set it.
    goTo(20.4)
    const delay = (option: string) => {
        choose("Subtitle Delay", option)
        return captions()?.textContent
    }
    expect([delay("+0.5"), delay("0s"), delay("1.0s")]).toEqual(["French line", "", "French line"])
    click("Subtitles")
    click("Off")
    expect(captions()?.textContent).toBe("")
})

test("the next video's titles, chapters and tracks replace the previous ones", async () => {
    const { send } = await watch({ episode: { displayTitle: "Episode 1" } })
    // The new metadata replaces the film's as a whole, so the next video has two chapters and no
    // list of audio tracks.
    const next = {
        id: "b",
        episode: { displayTitle: "Episode 2" },
        mkvMetadata: {
            chapters: [
                { start: 0, end: 400, text: "Prologue" },
                { start: 400, end: 1000, text: "Part B" },
            ],
        },
        subtitleTracks: [{ type: "vtt", label: "German", content: "WEBVTT" }],
    }
    await send({ type: "watch", payload: { ...FILM, ...next } })
    await loadVideo()
    screen.getByText("Episode 2")
    // Markers sit between chapters: two chapters have one, where the film's three have two.
    expect(screen.getAllByRole("button", { name: /^Seek to end/ })).toHaveLength(1)
    expect(screen.queryByRole("button", { name: "Audio" })).toBeNull()
    click("Subtitles")
    const options = [...document.querySelectorAll("[data-vc-element=menu] [aria-pressed]")]
    expect(options.map(({ textContent }) => textContent)).toEqual(["Off", "German"])
})

test("embedded subtitles can be selected by menu and by key, and the menu lists a file that is added later", async () => {
    // The track numbers start at 3, so they differ from the positions in the list. Code that
    // confuses the two would select the wrong track.
    const subtitleTracks = ["English", "French"].map((name, index) => ({
        number: index + 3,
        name,
        codecID: "S_TEXT/ASS",
    }))
    const { socket } = await watch({ subtitleTracks: null, mkvMetadata: { ...FILM.mkvMetadata, subtitleTracks } })
    const selected = () => document.querySelector("[data-vc-element=menu] [aria-pressed=true]")?.textContent
    // Must be set before the menu opens, because opening it scrolls to the selected track. The
    // first recorded context is the element that was scrolled to.
    const scrollIntoView = vi.spyOn(Element.prototype, "scrollIntoView")
    click("Subtitles")
    expect(selected()).toBe("English")
    expect(scrollIntoView.mock.contexts).toHaveProperty("0.textContent", "English")
    click("French")
    expect(selected()).toBe("French")
    press("KeyJ")
    expect(selected()).toBe("Off")
    const payload = {
        type: "add-external-subtitle-track",
        payload: { index: 9, label: "German", type: "ass", content: "x" },
    }
    act(() => socket.push({ type: "videocore", payload }))
    // Nothing is clicked here: an added file is selected on its own, even though subtitles were
    // off.
    await waitFor(() => expect(selected()).toBe("German"))
    click("Subtitle Styles")
    await screen.findByText(/will not override ASS/)
    click("On")
    click(/^Text Color/)
    click("Subtitles")
    click("Subtitle Styles")
    // The note about ASS must still be there after custom styles are turned on and the section is
    // opened again.
    await screen.findByText(/will not override ASS/)
})

test("passes a changed subtitle delay and changed styles to the renderer", async () => {
    const update = vi.spyOn(SubtitleManager.prototype, "updateSettings")
    const { store } = await watch({ subtitleTracks: null })
    // The button for the assets directory at the end derives its path from this folder: "/data"
    // becomes "/data/assets".
    act(() => store.set(serverStatusAtom, { dataDir: "/data" }))
    click("Settings")
    choose("Subtitle Delay", "0.5s")
    click(/^Subtitle Styles/)
    click("On")
    choose("Font Size", "Large")
    choose("Text Color", "Yellow")
    choose("Outline", "Small", "Gray")
    choose("Shadow", "Medium", "50%", "Pink")
    // The value in the pattern tells this row from "Font Size", which also starts with "Font".
    click(/^Font ?Default/)
    fireEvent.change(screen.getByLabelText("File Name"), { target: { value: "Noto.woff2" } })
    click("Save")
    const styles = {
        enabled: true,
        fontSize: 72,
        primaryColor: "#FFD700",
        outline: 2,
        outlineColor: "#808080",
        shadow: 2,
        backColorOpacity: 150,
        backColor: "#FF69B4",
        fontName: "Noto.woff2",
    }
    // Only the last call counts, and it must contain all changes together. Each choice therefore
    // has to keep the ones made before it.
    expect(update.mock.lastCall?.[0]).toMatchObject({ subtitleDelay: 0.5, subtitleCustomization: styles })
    click("Font")
    click(/^Font ?Noto/)
    // Opening the section again must show the saved name, so that it can be edited rather than
    // typed anew.
    expect(screen.getByLabelText("File Name")).toHaveProperty("value", "Noto.woff2")
    click("Tovarin assets directory")
    await waitFor(() => expect(server.events).toContain('POST /open-in-explorer {"path":"/data/assets"}'))
})

test("in a watch party, a button shows the number of unread messages and opens the chat", async () => {
    const { store } = await watch()
    act(() => {
        store.set(covenaStatusAtom, { isHost: true, currentWatchPartySession: { participants: {} } })
        store.set(watchPartyChatUnreadCountAtom, 2)
    })
    const button = screen.getByRole("button", { name: "Watch party chat" })
    expect([button.textContent, message()]).toEqual(["2", "New chat message (2)"])
    fireEvent.click(button)
    await screen.findByPlaceholderText("Type a message...")
    // The page then hides its own chat, and messages count as read.
    expect([store.get(watchPartyChatInPlayerAtom), store.get(watchPartyChatCollapsedAtom)]).toEqual([true, false])
    // This is the same element as before the click: the button stays and only loses its number.
    expect(button.textContent).toBe("")
    click("Mini-player")
    // The mini-player has no room for the chat, so the flag is reset and the page can show its own
    // chat again.
    expect(store.get(watchPartyChatInPlayerAtom)).toBe(false)
})

test("the settings menu changes the timeline and the colors", async () => {
    await watch()
    // Collects what the three settings affect, so one comparison before and one after show that
    // each switch has its effect.
    const look = () => ({
        markers: screen.queryAllByRole("button", { name: /^Seek to end/ }).length,
        highlights: document.querySelectorAll("[data-vc-highlighted-state=true]").length,
        filter: document.querySelector<HTMLElement>("[style*='--picture-filter']")?.style.cssText,
    })
    // The two highlighted chapters are the Opening and the Ending, which can be skipped by
    // default.
    expect(look()).toEqual({ markers: 2, highlights: 2, filter: "--picture-filter: none;" })
    click("Settings")
    click("Player Appearance")
    for (const name of ["Show Chapter Markers", "Highlight Skipped Chapters", "Increase Saturation"]) {
        fireEvent.click(screen.getByRole("switch", { name }))
    }
    expect(look()).toEqual({ markers: 0, highlights: 0, filter: expect.stringContaining("saturate(1.1)") })
})

test("copies screenshots and saves them in the folder from the settings, and asks for a folder if none is set or saving fails", async () => {
    const drawn: unknown[] = []
    // Stands in for the browser's canvas: it records what is drawn and returns a fixed picture
    // with the requested type, which the clipboard check below relies on.
    class DrawingCanvas {
        getContext = () => ({ drawImage: (picture: unknown) => drawn.push(picture) })
        convertToBlob = async (options: BlobPropertyBag) => new Blob(["picture"], options)
    }
    vi.stubGlobal("OffscreenCanvas", DrawingCanvas)
    const copy = vi.spyOn(navigator.clipboard, "write").mockResolvedValue()
    // These settings have no screenshot folder, so the first screenshot has to ask for one.
    server.replies["GET /status"] = { settings: { mediaPlayer: {} } }
    const { store, video } = await watch({ subtitleTracks: null })
    const subtitles = { canvas: document.createElement("canvas"), resize: async () => {} }
    vi.spyOn(SubtitleManager.prototype, "libassRenderer", "get").mockReturnValue(subtitles as unknown as LibassLayer)
    // Waits until the picture was sent with the given folder. As each call expects another folder,
    // an earlier request can't satisfy it. The video must also be playing again afterwards.
    const expectSaved = async (dir: string) => {
        const request = new RegExp(`POST /videocore/screenshot {"dir":"${dir}",.*"base64Data":"${btoa("picture")}"}`)
        await waitFor(() => expect(server.events.join()).toMatch(request))
        await waitFor(() => expect(video.paused).toBe(false))
    }
    press("KeyI")
    const folder = await screen.findByRole("textbox", { name: "Screenshot Folder" })
    fireEvent.change(folder, { target: { value: "/shots" } })
    // The order matters, because the subtitles have to be drawn over the picture. Both are drawn
    // before a folder is chosen, so the screenshot shows the moment of the key press.
    expect(drawn).toEqual([video, subtitles.canvas])
    expect(copy.mock.lastCall?.[0][0]?.types).toEqual(["image/png"])
    click("Save")
    await expectSaved("/shots")
    expect(server.events).toContain('PATCH /settings/media-player {"mediaPlayer":{"screenshotDir":"/shots"}}')

    // A different folder proves that the next screenshot uses the settings and not the folder
    // typed before.
    act(() => store.set(serverStatusAtom, { settings: { mediaPlayer: { screenshotDir: "/stills" } } }))
    press("KeyI")
    await expectSaved("/stills")
    // From here on, saving fails although a folder is set, so the dialog has to open again.
    server.refused.add("POST /videocore/screenshot")
    press("KeyI")
    const isSaveDisabled = () => screen.getByRole<HTMLButtonElement>("button", { name: "Save" }).disabled
    const nextFolder = await screen.findByRole("textbox", { name: "Screenshot Folder" })
    fireEvent.change(nextFolder, { target: { value: "shots" } })
    // A folder without a leading slash is a relative path and can't be saved.
    expect(isSaveDisabled()).toBe(true)
    fireEvent.change(nextFolder, { target: { value: "/shots" } })
    click("Save")
    // The dialog stays open, because the screenshot still isn't saved.
    await waitFor(() => expect(isSaveDisabled()).toBe(false))
})
