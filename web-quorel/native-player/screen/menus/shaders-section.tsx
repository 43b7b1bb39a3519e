import { useAtom, useAtomValue } from "jotai"
import {
    type MpvCoreShaderSettings,
    mpvCoreSettingsAtom,
    mpvCoreShaderSettingsAtom,
} from "@/core/state/mpv-core-settings"
import { VideoCoreMenuSelectOptions } from "@/player/interface/menus/menu-select-options"
import { MenuHeading, MenuNote } from "@/player/interface/menus/settings/menu-heading"
import { Button } from "@/ui/feedback/button"
import { Switch } from "@/ui/fields/switch"
import { resolveAnime4KShaderPaths } from "../../playback/anime4k-shaders"
import { parseMpvConfig } from "../../playback/mpv-config"
import { shaderDirectoryAtom, shaderProblemAtom } from "../../playback/playback-values"
import { getDirectory, scanShaderDirectory } from "../../playback/shaders"
import { useNativePlayback } from "../use-native-playback"
import { ANIME4K_PRESET_OPTIONS, ANIME4K_QUALITIES, SHADER_MODES } from "./shader-options"

/** The settings for debanding and shaders, which process each frame. */
export function ShadersSection() {
    const [settings, setSettings] = useAtom(mpvCoreShaderSettingsAtom)
    const change = (changes: Partial<MpvCoreShaderSettings>) => setSettings((known) => ({ ...known, ...changes }))
    const { mode, anime4kMode, anime4kQuality } = settings

    return (
        <div className="space-y-2">
            <DebandingSwitch />
            <MenuNote>Real-time sharpening and restoration. GPU-intensive.</MenuNote>
            <VideoCoreMenuSelectOptions
                options={SHADER_MODES}
                value={mode}
                onValueChange={(chosen) => change({ mode: chosen })}
            />
            {mode === "anime4k" && (
                <>
                    <MenuHeading>Preset</MenuHeading>
                    <VideoCoreMenuSelectOptions
                        options={ANIME4K_PRESET_OPTIONS}
                        value={anime4kMode}
                        onValueChange={(chosen) => change({ anime4kMode: chosen })}
                    />
                    <MenuHeading>Quality</MenuHeading>
                    <VideoCoreMenuSelectOptions
                        options={ANIME4K_QUALITIES}
                        value={anime4kQuality}
                        onValueChange={(chosen) => change({ anime4kQuality: chosen })}
                    />
                </>
            )}
            {mode === "custom" && (
                <CustomShaders
                    chosen={settings.customShaders}
                    onChange={(customShaders) => change({ customShaders })}
                />
            )}
            <ShaderFolder settings={settings} />
        </div>
    )
}

function DebandingSwitch() {
    const { isOn, isConfigured } = useDebanding()
    const [, setSettings] = useAtom(mpvCoreSettingsAtom)
    return (
        <div className="border-white/10 border-b px-2 pb-3">
            <Switch
                label="Debanding"
                side="right"
                size="sm"
                help={isConfigured ? "Written in MPV config" : undefined}
                disabled={isConfigured}
                value={isOn}
                onValueChange={(deband) => setSettings((settings) => ({ ...settings, deband }))}
            />
        </div>
    )
}

/** Returns the state of debanding. An entry in the user's `mpv.conf` overrides the switch. */
function useDebanding(): { isOn: boolean; isConfigured: boolean } {
    const { customMpvConfig, deband } = useAtomValue(mpvCoreSettingsAtom)
    const { deband: configured } = parseMpvConfig(customMpvConfig).parsed
    if (configured === undefined) return { isOn: deband, isConfigured: false }
    return { isOn: configured !== "no" && configured !== "false", isConfigured: true }
}

/** `chosen` keeps the order in which the user selected the shaders. */
function CustomShaders({ chosen, onChange }: { chosen: string[]; onChange: (names: string[]) => void }) {
    const shaders = useAtomValue(shaderDirectoryAtom)?.shaders ?? []
    return (
        <>
            <MenuHeading>Select Shaders</MenuHeading>
            <div className="space-y-1 px-2">
                {shaders.length === 0 && <p className="text-sm text-white/60">No shaders found in the directory.</p>}
                {shaders.map(({ name }) => (
                    <div key={name} title={name}>
                        <Switch
                            label={name.slice(name.lastIndexOf("/") + 1)}
                            side="right"
                            size="sm"
                            value={chosen.includes(name)}
                            onValueChange={(isOn) =>
                                onChange(isOn ? [...chosen, name] : chosen.filter((each) => each !== name))
                            }
                        />
                    </div>
                ))}
            </div>
        </>
    )
}

function ShaderFolder({ settings }: { settings: MpvCoreShaderSettings }) {
    const { store } = useNativePlayback()
    const directory = useAtomValue(shaderDirectoryAtom)
    const problem = useAtomValue(shaderProblemAtom)
    const { mode, anime4kMode, anime4kQuality } = settings
    const { missing } = resolveAnime4KShaderPaths(directory, anime4kMode, anime4kQuality)
    const isIncomplete = mode === "anime4k" && missing.length > 0
    const openFolder = () =>
        window.desktopBridge?.mpvCore.openAnime4KDirectory(directory?.directory ?? getDirectory(store)).catch(() => {})

    return (
        <div className="space-y-2 px-2 text-white/60 text-xs">
            <p>Detected {directory?.shaders.length ?? 0} shader files.</p>
            {isIncomplete && <p className="wrap-anywhere text-orange-300">Missing: {missing.join(", ")}</p>}
            {/* The missing files are already listed above. */}
            {problem && !isIncomplete && (
                <p role="alert" className="wrap-anywhere text-red-300">
                    {problem}
                </p>
            )}
            <div className="flex gap-2">
                <Button intent="gray-subtle" size="sm" onClick={() => void openFolder()}>
                    Open folder
                </Button>
                <Button
                    intent="gray-subtle"
                    size="sm"
                    onClick={() => void scanShaderDirectory(store, getDirectory(store))}
                >
                    Refresh
                </Button>
            </div>
        </div>
    )
}

/** Returns the text that the settings menu shows next to "Shaders". */
export function useShadersLabel(): string {
    const { isOn } = useDebanding()
    const { mode, anime4kMode, anime4kQuality } = useAtomValue(mpvCoreShaderSettingsAtom)
    const preset = `${anime4kMode.replace("mode-", "").toUpperCase()} (${anime4kQuality.toUpperCase()})`
    const shaders = { off: "", custom: "Custom", anime4k: preset }[mode]
    return [isOn && "Deband", shaders].filter(Boolean).join(", ") || "Off"
}
