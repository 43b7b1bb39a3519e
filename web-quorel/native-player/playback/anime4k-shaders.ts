import type { MpvCoreShaderSettings } from "@/core/state/mpv-core-settings"
import type { ShaderList } from "../../../src/channels"

type Mode = MpvCoreShaderSettings["anime4kMode"]
type Quality = MpvCoreShaderSettings["anime4kQuality"]

/** The shaders of each preset, in the order in which they run. */
export const ANIME4K_GLSL_PRESETS: { [Each in Quality]: { [Each in Mode]: string[] } } = {
    fast: {
        "mode-a": [
            "Clamp_Highlights",
            "Restore_CNN_M",
            "Upscale_CNN_x2_M",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_S",
        ],
        "mode-b": [
            "Clamp_Highlights",
            "Restore_CNN_Soft_M",
            "Upscale_CNN_x2_M",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_S",
        ],
        "mode-c": [
            "Clamp_Highlights",
            "Upscale_Denoise_CNN_x2_M",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_S",
        ],
        "mode-aa": [
            "Clamp_Highlights",
            "Restore_CNN_M",
            "Upscale_CNN_x2_M",
            "Restore_CNN_S",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_S",
        ],
        "mode-bb": [
            "Clamp_Highlights",
            "Restore_CNN_Soft_M",
            "Upscale_CNN_x2_M",
            "Restore_CNN_Soft_S",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_S",
        ],
        "mode-ca": [
            "Clamp_Highlights",
            "Upscale_Denoise_CNN_x2_M",
            "Restore_CNN_M",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_S",
        ],
        "cnn-2x-medium": ["Upscale_CNN_x2_M"],
        "cnn-2x-very-large": ["Upscale_CNN_x2_VL"],
        "denoise-cnn-2x-very-large": ["Upscale_Denoise_CNN_x2_VL"],
        "cnn-2x-ultra-large": ["Upscale_CNN_x2_UL"],
    },
    hq: {
        "mode-a": [
            "Clamp_Highlights",
            "Restore_CNN_VL",
            "Upscale_CNN_x2_VL",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_M",
        ],
        "mode-b": [
            "Clamp_Highlights",
            "Restore_CNN_Soft_VL",
            "Upscale_CNN_x2_VL",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_M",
        ],
        "mode-c": [
            "Clamp_Highlights",
            "Upscale_Denoise_CNN_x2_VL",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_M",
        ],
        "mode-aa": [
            "Clamp_Highlights",
            "Restore_CNN_VL",
            "Upscale_CNN_x2_VL",
            "Restore_CNN_M",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_M",
        ],
        "mode-bb": [
            "Clamp_Highlights",
            "Restore_CNN_Soft_VL",
            "Upscale_CNN_x2_VL",
            "Restore_CNN_Soft_M",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_M",
        ],
        "mode-ca": [
            "Clamp_Highlights",
            "Upscale_Denoise_CNN_x2_VL",
            "Restore_CNN_VL",
            "AutoDownscalePre_x2",
            "AutoDownscalePre_x4",
            "Upscale_CNN_x2_M",
        ],
        "cnn-2x-medium": ["Upscale_CNN_x2_M"],
        "cnn-2x-very-large": ["Upscale_CNN_x2_VL"],
        "denoise-cnn-2x-very-large": ["Upscale_Denoise_CNN_x2_VL"],
        "cnn-2x-ultra-large": ["Upscale_CNN_x2_UL"],
    },
}

/** Returns the paths of a preset's shaders, and the names of those that are missing from the folder. */
export function resolveAnime4KShaderPaths(
    directory: ShaderList | null,
    mode: Mode,
    quality: Quality,
): { paths: string[]; missing: string[] } {
    const known = new Map(directory?.shaders.map(({ name, path }) => [getFileName(name), path]))
    // A newer version may have stored a preset that this one doesn't have.
    const preset = ANIME4K_GLSL_PRESETS[quality]?.[mode] ?? []
    const wanted = preset.map((name) => `Anime4K_${name}.glsl`)
    return {
        paths: wanted.flatMap((file) => known.get(file.toLowerCase()) ?? []),
        missing: wanted.filter((file) => !known.has(file.toLowerCase())),
    }
}

function getFileName(name: string): string {
    return name.slice(name.lastIndexOf("/") + 1).toLowerCase()
}
