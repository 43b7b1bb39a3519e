/*
 * Edits the profile of the simulated debrid service in a form with its own name, save request and
 * success message. The list of files is edited as text: it is written as indented JSON for the
 * textarea, and `parseFiles` turns the text back into an array when the schema runs. Text that
 * isn't a JSON array fails validation, which keeps it from being saved.
 */
import { z } from "zod"
import { useGetDummyDebridSettings } from "@/core/api/debrid"
import { useSaveDummyDebridSettings } from "@/core/api/settings-record"
import { Field } from "@/ui/form/field"
import { SettingsForm } from "../frame/settings-form"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { SettingsCard } from "../settings-card"
import { LiveSettings } from "./live-settings"

/**
 * Zero is allowed and is also the default for undefined; a negative number such as -1 is rejected.
 */
const amountSchema = z.number().min(0).default(0)

/**
 * `filesJson` exists only in the form. The record calls the same list `files`, so the panel
 * renames it in both directions.
 */
const dummyDebridSettingsFormSchema = z.object({
    enabled: z.boolean().default(true),
    profileName: z.string().default(""),
    fallbackFilePath: z.string().default(""),
    filesJson: z.string().transform(parseFiles),
    cached: z.boolean().default(true),
    readyDelayMs: amountSchema,
    progressIntervalMs: amountSchema,
    firstByteDelayMs: amountSchema,
    bandwidthBytesPerSecond: amountSchema,
    chunkSize: amountSchema,
    jitterMs: amountSchema,
})

/**
 * Runs as a Zod transform, so bad input is reported as an issue instead of being thrown. For
 * example, `[{"name":"a.mkv"}]` returns an array of one, `{}` parses but gives "Expected a JSON
 * array", and `oops` makes `JSON.parse` throw and gives "Invalid JSON". Only the outer array is
 * checked; the entries stay `unknown`.
 */
function parseFiles(text: string, { addIssue }: z.RefinementCtx<string>): unknown[] {
    try {
        // A cleared textarea counts as an empty list, since `JSON.parse("")` would throw.
        const files: unknown = JSON.parse(text || "[]")
        if (Array.isArray(files)) return files
        addIssue("Expected a JSON array")
    } catch {
        addIssue("Invalid JSON")
    }
    // Reached only after an issue was added. That issue makes the parse fail, so this value is
    // never used as a result.
    return z.NEVER
}

/**
 * Each name has to match a key of the schema, because the whole entry is spread into
 * `Field.Number`.
 */
const NETWORK_FIELDS = [
    { name: "readyDelayMs", label: "Ready delay (ms)", step: 100 },
    { name: "progressIntervalMs", label: "Progress interval (ms)", step: 50 },
    { name: "firstByteDelayMs", label: "First byte delay (ms)", step: 50 },
    { name: "bandwidthBytesPerSecond", label: "Bandwidth (B/s)", step: 1024 },
    { name: "chunkSize", label: "Chunk size (bytes)", step: 1024 },
    { name: "jitterMs", label: "Jitter (ms)", step: 10 },
]

/** Configures the files and the speed of the simulated debrid service. */
export function DummyDebridPanel() {
    const { mutateAsync: save } = useSaveDummyDebridSettings()
    // `files` is taken out of the stored values and returns as `filesJson`; saving does the
    // reverse. A change without that text sends no `files` at all, while an emptied list is still
    // sent, because `[]` is truthy.
    return (
        <LiveSettings request={useGetDummyDebridSettings()}>
            {({ files, ...others }) => (
                <SettingsForm
                    name="debrid/dummy"
                    schema={dummyDebridSettingsFormSchema}
                    stored={{ ...others, filesJson: JSON.stringify(files ?? [], null, 2) }}
                    save={({ filesJson, ...change }) => save(filesJson ? { ...change, files: filesJson } : change)}
                    savedText="Dummy profile saved"
                    // Move the bar for unsaved changes, so that it doesn't cover the other form's bar.
                    barClass="mb-20 lg:right-90"
                >
                    <SettingsCard title="Dummy Debrid Profile">
                        <Field.Switch side="right" name="enabled" label="Enable profile" />
                        <Field.Text name="profileName" label="Profile name" />
                        <Field.Text name="fallbackFilePath" label="Fallback MKV path" />
                        <Field.Switch side="right" name="cached" label="Cache available" />
                        <Field.Textarea
                            name="filesJson"
                            label="Files"
                            spellCheck={false}
                            className="min-h-[220px] font-mono text-sm"
                        />
                    </SettingsCard>
                    <SettingsCard title="Dummy Network">
                        <div className="grid gap-4 md:grid-cols-2">
                            {NETWORK_FIELDS.map((field) => (
                                <Field.Number key={field.name} {...field} min={0} />
                            ))}
                        </div>
                    </SettingsCard>
                    <SettingsSaveButton />
                </SettingsForm>
            )}
        </LiveSettings>
    )
}
