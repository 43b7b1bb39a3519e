/*
 * Loads the media stream settings, shows them in a form and saves them as one record. The record
 * comes in through LiveSettings, passes through completeMediastreamSettings and becomes the form's
 * stored values. Inputs are tied to those values only by their `name`, and the zod schema lists
 * the same names. When the form saves, its change goes to the save mutation. The hardware
 * acceleration choice also controls which inputs are visible.
 */
import { Cast } from "lucide-react"
import { z } from "zod"
import { useGetMediastreamSettings } from "@/core/api/mediastream"
import { useSaveMediastreamSettings } from "@/core/api/settings-record"
import type { MediastreamSettings } from "@/core/records/mediastream-settings"
import { completeMediastreamSettings } from "@/core/state/mediastream-settings"
import { useMediastreamActiveOnDevice } from "@/playback/start/device-playback-settings"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { SettingsForm } from "../frame/settings-form"
import { SettingsPageHeader } from "../frame/settings-page-header"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { LiveSettings } from "./live-settings"

/**
 * Each key must equal the `name` of an input below. The switches and the two paths fall back to
 * false or an empty string when their value is undefined. The other three have no default, so an
 * undefined value fails validation, and null fails for every key. The preset needs at least two
 * characters: an empty string is rejected, while "fast" with four passes.
 */
const mediastreamSettingsFormSchema = z.object({
    transcodeEnabled: z.boolean().default(false),
    transcodeHwAccel: z.string(),
    transcodePreset: z.string().min(2),
    disableAutoSwitchToDirectPlay: z.boolean().default(false),
    directPlayOnly: z.boolean().default(false),
    ffmpegPath: z.string().default(""),
    ffprobePath: z.string().default(""),
    transcodeHwAccelCustomSettings: z.string(),
})

/**
 * These values are what the form holds in `transcodeHwAccel`. TranscodingCard compares against
 * "custom" literally, so changing that value here alone would make the JSON input unreachable. The
 * schema accepts any string and doesn't check membership in this list.
 */
const HW_ACCEL_OPTIONS = [
    { value: "cpu", label: "CPU (Disabled)" },
    { value: "nvidia", label: "NVIDIA (NVENC)" },
    { value: "qsv", label: "Intel (QSV)" },
    { value: "qsv-low-power", label: "Intel (QSV Low-Power)" },
    { value: "vaapi", label: "VAAPI" },
    { value: "videotoolbox", label: "Apple VideoToolbox" },
    { value: "custom", label: "Custom" },
]

/**
 * Runs from the fastest preset to the slowest one offered. The schema checks only the length, so a
 * stored preset that isn't listed here still passes validation.
 */
const TRANSCODE_PRESET_OPTIONS = [
    { value: "ultrafast", label: "Ultrafast" },
    { value: "superfast", label: "Superfast" },
    { value: "veryfast", label: "Veryfast" },
    { value: "fast", label: "Fast" },
    { value: "medium", label: "Medium" },
]

export function TranscodingSettingsPanel() {
    // Stores the default for whether library files open in the media stream page on this device.
    useMediastreamActiveOnDevice()
    // The query hook is called in the JSX, but it still belongs to this component and must run on
    // every render, so don't move it into a condition. The form is created by the function child,
    // which receives the settings as an argument, so the form can require a record.
    return (
        <>
            <SettingsPageHeader
                title="Transcoding / Direct Play"
                description="Manage transcoding and direct play settings"
                icon={Cast}
            />
            <LiveSettings request={useGetMediastreamSettings()}>
                {(settings) => <TranscodingSettingsForm settings={settings} />}
            </LiveSettings>
        </>
    )
}

function TranscodingSettingsForm({ settings }: { settings: MediastreamSettings }) {
    // `mutateAsync` returns a promise, which the `save` callback passes on to SettingsForm. With
    // `mutate` there would be nothing to wait for and no rejection to notice.
    const { mutateAsync: save } = useSaveMediastreamSettings()
    return (
        <SettingsForm
            name="mediastream"
            schema={mediastreamSettingsFormSchema}
            stored={completeMediastreamSettings(settings)}
            save={(change) => save(change)}
        >
            <SettingsCard>
                <Field.Switch side="right" name="transcodeEnabled" label="Enable" />
            </SettingsCard>
            <SettingsCard title="Direct Play">
                <Field.Switch
                    side="right"
                    name="disableAutoSwitchToDirectPlay"
                    label="Prefer transcoding"
                    help="If enabled, Tovarin will not automatically switch to direct play if the media codec is supported by the client."
                />
                <Field.Switch
                    side="right"
                    name="directPlayOnly"
                    label="Direct play only"
                    help="Only allow direct play. Transcoding will never be started."
                />
            </SettingsCard>
            <TranscodingCard />
            <SettingsCard title="FFmpeg">
                <Field.Text
                    name="ffmpegPath"
                    label="FFmpeg path"
                    help="Path to the FFmpeg binary. Leave empty if binary is already in your PATH."
                />
                <Field.Text
                    name="ffprobePath"
                    label="FFprobe path"
                    help="Path to the FFprobe binary. Leave empty if binary is already in your PATH."
                />
            </SettingsCard>
            <SettingsSaveButton />
        </SettingsForm>
    )
}

/**
 * Kept apart from TranscodingSettingsForm because `useWatch` is called without a form and takes
 * the surrounding one. TranscodingSettingsForm renders SettingsForm itself, so a watch in its body
 * would be outside the form.
 */
function TranscodingCard() {
    // Follows the current choice, not the saved one, so picking "custom" shows the JSON input
    // before anything is saved. With undefined or another value such as "cpu", the comparison is
    // false and the input is left out.
    const acceleration: string | undefined = useWatch({ name: "transcodeHwAccel" })
    return (
        <SettingsCard title="Transcoding">
            <Field.Select
                name="transcodeHwAccel"
                label="Hardware acceleration"
                help="Hardware acceleration is highly recommended for a smoother transcoding experience."
                options={HW_ACCEL_OPTIONS}
            />
            {acceleration === "custom" && (
                <Field.Textarea
                    name="transcodeHwAccelCustomSettings"
                    label="Custom settings (JSON)"
                    help="Video stream only, scaleFilter = -vf, -map,-bufsize,-b:v,-maxrate automatically applied."
                    spellCheck={false}
                    className="min-h-[400px] font-mono text-sm"
                />
            )}
            <Field.Select
                name="transcodePreset"
                label="Transcode preset"
                help="'Fast' is recommended. VAAPI does not support presets."
                options={TRANSCODE_PRESET_OPTIONS}
            />
        </SettingsCard>
    )
}
