/*
 * Checks `isIconInTray` with simulated `gdbus` responses for different desktops. On GNOME, the
 * tray service must be there both when the icon is created and later on.
 */
import { execFileSync } from "node:child_process"
import { afterEach, expect, test, vi } from "vitest"
import { isIconInTray, recordTraySupport } from "./tray-host"

vi.mock("node:child_process", () => ({ execFileSync: vi.fn() }))

afterEach(() => void vi.unstubAllEnvs())

const fail = () => {
    throw new Error("No bus")
}

test.each([
    { desktop: "GNOME", asTheIconCame: "(true,)\n", now: "(true,)\n", isInTray: true },
    { desktop: "ubuntu:GNOME", asTheIconCame: "(false,)\n", now: "(true,)\n", isInTray: false },
    { desktop: "GNOME", asTheIconCame: "(true,)\n", now: "(false,)\n", isInTray: false },
    { desktop: "GNOME", asTheIconCame: "(true,)\n", now: undefined, isInTray: false },
    { desktop: "KDE", asTheIconCame: undefined, now: undefined, isInTray: true },
    { desktop: undefined, asTheIconCame: undefined, now: undefined, isInTray: true },
])(
    "on $desktop, with the D-Bus responses $asTheIconCame at startup and $now later, the tray shows the icon: $isInTray",
    (session) => {
        // Simulate Electron, which may overwrite `XDG_CURRENT_DESKTOP` and keep the original value in another variable.
        vi.stubEnv("ORIGINAL_XDG_CURRENT_DESKTOP", session.desktop)
        // An undefined desktop stays undefined here, so both variables are unset in that case.
        vi.stubEnv("XDG_CURRENT_DESKTOP", session.desktop && "Unity")
        // The first response is for `recordTraySupport`, the second for `isIconInTray`. A missing
        // one throws, so the KDE case would yield false if it ran `gdbus` at all.
        for (const answer of [session.asTheIconCame, session.now]) {
            vi.mocked(execFileSync).mockImplementationOnce(answer ? () => answer : fail)
        }
        recordTraySupport()
        expect(isIconInTray()).toBe(session.isInTray)
        // Removes unused responses, which the next case would otherwise receive. For example,
        // after "(false,)" at startup, the second query is skipped.
        vi.mocked(execFileSync).mockReset()
    },
)
