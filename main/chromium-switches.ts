import { app } from "electron"
import { logStartupEvent } from "./log"

const MEGABYTE = 1000 * 1000

const DISABLED_FEATURES = [
    "WidgetLayering",
    "ColorProviderRedirection",
    "WebContentsForceDarkMode",
    "CalculateNativeWinOcclusion",
]

const ENABLED_FEATURES = [
    "WebAssemblyLazyCompilation",
    "ThrottleDisplayNoneAndVisibilityHiddenCrossOriginIframes",
    "CanvasOopRasterization",
    "UseSkiaRenderer",
    "PlatformEncryptedDolbyVision",
    "SharedArrayBuffer",
]

/** Sets Chromium's command-line switches. Must run before the application is ready. */
export function setupChromiumFlags() {
    const append = (name: string, value?: string) => app.commandLine.appendSwitch(name, value)

    append("no-zygote")
    append("autoplay-policy", "no-user-gesture-required")
    const gpuSwitch = getGpuSwitch(process.env.MPV_VORTA_HIGH_PERFORMANCE_GPU)
    if (gpuSwitch) append(gpuSwitch)
    append("disk-cache-size", String(400 * MEGABYTE))
    append("force-effective-connection-type", "4g")
    append("disable-features", DISABLED_FEATURES.join(","))
    append("enable-zero-copy")
    append("enable-hardware-overlays", "single-fullscreen,single-on-top,underlay")
    append("ignore-gpu-blocklist")
    append("enable-accelerated-video-decode")
    append("enable-features", ENABLED_FEATURES.join(","))
    append("enable-unsafe-webgpu")
    append("enable-gpu-rasterization")
    append("enable-oop-rasterization")
    append("disable-background-timer-throttling")
    append("disable-backgrounding-occluded-windows")
    append("disable-renderer-backgrounding")
    append("disable-background-media-suspend")
    append("double-buffer-compositing")
    append("disable-direct-composition-video-overlays")
    if (process.platform === "linux") {
        logStartupEvent("Using GTK 3")
        append("gtk-version", "3")
    }
}

function getGpuSwitch(preference = "") {
    const choice = preference.trim().toLowerCase()
    if (["1", "true", "yes", "on"].includes(choice)) return "force_high_performance_gpu"
    if (["0", "false", "no", "off"].includes(choice)) return "force_low_power_gpu"
    return undefined
}
