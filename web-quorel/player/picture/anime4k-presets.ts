import type { Anime4KPipeline, Anime4KPresetPipelineDescriptor } from "anime4k-webgpu"

/** This library contains several megabytes of shaders, so it is loaded only when needed. */
export type Anime4KLibrary = typeof import("anime4k-webgpu")

type Preset = new (context: Anime4KPresetPipelineDescriptor) => Anime4KPipeline

const PRESETS: { [option: string]: (library: Anime4KLibrary) => Preset } = {
    "mode-a": ({ ModeA }) => ModeA,
    "mode-b": ({ ModeB }) => ModeB,
    "mode-c": ({ ModeC }) => ModeC,
    "mode-aa": ({ ModeAA }) => ModeAA,
    "mode-bb": ({ ModeBB }) => ModeBB,
    "mode-ca": ({ ModeCA }) => ModeCA,
    "cnn-2x-medium": ({ CNNx2M }) => CNNx2M,
    "cnn-2x-very-large": ({ CNNx2VL }) => CNNx2VL,
    "denoise-cnn-2x-very-large": ({ DenoiseCNNx2VL }) => DenoiseCNNx2VL,
    "cnn-2x-ultra-large": ({ CNNx2UL }) => CNNx2UL,
    "gan-3x-large": ({ GANx3L }) => GANx3L,
    "gan-4x-ultra-large": ({ GANx4UUL }) => GANx4UUL,
}

/** Creates the upscaling pipeline for an option. Unknown options use Mode A. */
export function createPipeline(
    library: Anime4KLibrary,
    option: string,
    context: Anime4KPresetPipelineDescriptor,
): Anime4KPipeline {
    const Preset = PRESETS[option]?.(library) ?? library.ModeA
    return new Preset(context)
}
