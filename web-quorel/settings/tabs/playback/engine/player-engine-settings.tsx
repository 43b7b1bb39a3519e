/*
 * Shows the engine choice and, for MpvCore, its logging switch, log export and custom options.
 * Engine and logging are server settings, each patched by its path as soon as it changes, while
 * the custom options are kept apart in an atom. One mutation serves both server settings, so both
 * fields are disabled while either is being saved.
 */
import { Cpu, Globe } from "lucide-react"
import { usePatchSetting } from "@/core/api/settings"
import { useServerStatus } from "@/core/state/server-status"
import { Switch } from "@/ui/fields/switch"
import { ExperimentalBadge } from "../../../experimental-badge"
import { Indented } from "../../indented"
import { type PlaybackChoice, PlaybackChoiceGroup } from "../playback-choice-group"
import { MpvCorePreview, VideoCorePreview } from "../playback-previews"
import { ExportLogsButton } from "./export-logs-button"
import { MpvConfigField } from "./mpv-config-field"

const ENGINES: PlaybackChoice[] = [
    {
        value: "videocore",
        title: "VideoCore",
        description: "HTML5 player powered by Chromium's video handling.",
        icon: Globe,
        preview: <VideoCorePreview />,
    },
    {
        value: "mpvcore",
        title: "MpvCore",
        description: "Native player powered by libmpv, with broader codec support.",
        icon: Cpu,
        preview: <MpvCorePreview />,
        badge: <ExperimentalBadge />,
    },
]

/**
 * The paths say which setting to patch, and also tell readShown which field a pending request
 * belongs to.
 */
const ENGINE_PATH = "mediaPlayer.mpvVortaEnabled"
const LOGGING_PATH = "mediaPlayer.mpvVortaLogging"

/** Lets the user select VideoCore or MpvCore as the built-in player, and shows MpvCore's settings if it's selected. */
export function PlayerEngineSettings() {
    // Without a server status both values are undefined, which counts as off, so VideoCore is
    // shown.
    const { mpvVortaEnabled, mpvVortaLogging } = useServerStatus()?.settings?.mediaPlayer ?? {}
    // The variables outlast the request, so readShown must check isPending too. Example: stored is
    // false and the user picks MpvCore. While pending, the sent true selects "mpvcore". If the
    // request fails, the stored false selects "videocore" again.
    const { mutate: patchSetting, isPending, variables: sent } = usePatchSetting()
    // Pass the chosen value while the request is pending. If the request fails, the value changes back, which resets
    // the field.
    const readShown = (path: string, stored: unknown) =>
        (isPending && sent.path === path ? sent.value : stored) === true
    // The radio group follows the pending value, but MpvCore's own settings follow the stored one,
    // so they appear only after the server status has changed.
    return (
        <>
            <h4 className="font-medium text-sm">Built-in player engine</h4>
            <p className="mb-4 text-muted text-sm">Choose the renderer Quorel should use for integrated playback.</p>
            <PlaybackChoiceGroup
                label="Built-in player engine"
                columns="two"
                value={readShown(ENGINE_PATH, mpvVortaEnabled) ? "mpvcore" : "videocore"}
                options={ENGINES}
                disabled={isPending}
                onValueChange={(engine) => patchSetting({ path: ENGINE_PATH, value: engine === "mpvcore" })}
            />
            {mpvVortaEnabled && (
                <Indented>
                    <Switch
                        side="right"
                        label="Enable logging"
                        help="If enabled, debug logs will be written to the Quorel data directory."
                        value={readShown(LOGGING_PATH, mpvVortaLogging)}
                        disabled={isPending}
                        onValueChange={(value) => patchSetting({ path: LOGGING_PATH, value })}
                    />
                    {mpvVortaLogging && <ExportLogsButton />}
                    <MpvConfigField />
                </Indented>
            )}
        </>
    )
}
