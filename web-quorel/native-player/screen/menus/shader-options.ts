export const SHADER_MODES = [
    { value: "off", label: "Off" },
    { value: "anime4k", label: "Anime4K Preset", description: "Use Anime4K upscaling presets" },
    { value: "custom", label: "Custom Shaders", description: "Enable individual custom shaders" },
] as const

export const ANIME4K_QUALITIES = [
    { value: "fast", label: "Fast (Lower GPU usage)" },
    { value: "hq", label: "High Quality (Heavy)" },
] as const

export const ANIME4K_PRESET_OPTIONS = [
    { value: "mode-a", label: "Mode A", description: "Optimized for 1080p anime with compression artifacts and blur" },
    {
        value: "mode-b",
        label: "Mode B",
        description: "Optimized for 720p anime with mild compression artifacts and blur",
    },
    { value: "mode-c", label: "Mode C", description: "Optimized for downscaled clean anime and high PSNR" },
    { value: "mode-aa", label: "Mode A+A", description: "Higher quality Mode A variant with heavier restoration" },
    { value: "mode-bb", label: "Mode B+B", description: "Higher quality Mode B variant with heavier soft restoration" },
    { value: "mode-ca", label: "Mode C+A", description: "Combines Mode C denoise upscaling with Mode A restoration" },
    {
        value: "cnn-2x-medium",
        label: "CNN 2x Medium",
        description: "Medium CNN 2x upscaler for clean images with lower GPU cost",
    },
    {
        value: "cnn-2x-very-large",
        label: "CNN 2x Very Large",
        description: "Very large CNN 2x upscaler for higher quality at higher GPU cost",
    },
    {
        value: "denoise-cnn-2x-very-large",
        label: "Denoise CNN 2x VL",
        description: "Very large CNN 2x upscaler with denoising for noisy sources",
    },
    {
        value: "cnn-2x-ultra-large",
        label: "CNN 2x Ultra Large",
        description: "Ultra large CNN 2x upscaler for maximum CNN quality and GPU cost",
    },
] as const
