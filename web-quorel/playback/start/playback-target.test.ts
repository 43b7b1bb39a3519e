import { expect, test } from "vitest"
import { choosePlaybackTarget } from "./playback-target"

const asInstalled = {
    forcedMethod: undefined,
    electronPlaybackMethod: "nativePlayer",
    downloadedMediaPlayback: "default",
    isOnCovenaHost: false,
    isMediastreamActive: false,
} as const
const link = { downloadedMediaPlayback: "externalPlayerLink" } as const
const withoutNativePlayer = { electronPlaybackMethod: "default" } as const

test.each([
    [{}, "nativePlayer"],
    [link, "nativePlayer"],
    [{ ...withoutNativePlayer, ...link, isMediastreamActive: true }, "mediaLinks"],
    [{ ...withoutNativePlayer, isMediastreamActive: true }, "mediastream"],
    [withoutNativePlayer, "playbackManager"],
    [{ forcedMethod: "playbackmanager", ...link }, "playbackManager"],
    [{ forcedMethod: "playbackmanager", isMediastreamActive: true }, "mediastream"],
    [{ forcedMethod: "nativeplayer", ...withoutNativePlayer, ...link }, "nativePlayer"],
    [{ forcedMethod: "externalPlayerLink" }, "mediaLinks"],
    [{ isOnCovenaHost: true }, "covena"],
    [{ isOnCovenaHost: true, ...link }, "covenaLink"],
    [{ isOnCovenaHost: true, ...link, forcedMethod: "playbackmanager" }, "covena"],
    [{ isOnCovenaHost: true, forcedMethod: "externalPlayerLink" }, "covenaLink"],
] as const)("with %j, chooses %s", (situation, way) => {
    expect(choosePlaybackTarget({ ...asInstalled, ...situation })).toBe(way)
})
