import { atom, useAtom } from "jotai"
import type { ReactElement } from "react"
import { useGetExtensionUserConfig, useSaveExtensionUserConfig } from "@/core/api/extension-management"
import type { Extension, ExtensionUserConfigField, InvalidExtension } from "@/core/records/extension"
import { Alert } from "@/ui/feedback/alert"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { Modal } from "@/ui/overlays/modal"

interface Preferences {
    extension: Extension
    error?: InvalidExtension
}

/** Unsaved preferences by extension id and field name. They are kept when the dialog closes. */
export const extensionUserConfigValuesAtom = atom<{ [extensionId: string]: { [field: string]: string } }>({})

export function ExtensionUserConfigModal({ trigger, ...preferences }: Preferences & { trigger: ReactElement }) {
    return (
        <Modal title="Preferences" trigger={trigger} contentClass="max-w-3xl">
            <ExtensionUserConfigForm {...preferences} />
        </Modal>
    )
}

function ExtensionUserConfigForm({ extension, error }: Preferences) {
    const id = extension.id ?? ""
    const { data, isLoading, isFetching, refetch } = useGetExtensionUserConfig(id)
    const [typed, setTyped] = useAtom(extensionUserConfigValuesAtom)
    const { mutate: save, isPending } = useSaveExtensionUserConfig(id)

    if (isLoading) return <LoadingSpinner />
    if (!data) return <LuffyError reset={refetch} isResetting={isFetching} />
    const fields = data.userConfig?.fields ?? []
    const saved = data.savedUserConfig?.values ?? {}
    const getEntered = ({ name, default: fallback }: ExtensionUserConfigField) =>
        typed[id]?.[name ?? ""] ?? (saved[name ?? ""] || (fallback ?? ""))

    function saveAll(): void {
        const sent = typed[id]
        const showSaved = async () => {
            await refetch()
            setTyped(({ [id]: latest, ...others }) =>
                latest && latest !== sent ? { ...others, [id]: latest } : others,
            )
        }
        save(sent ?? {}, { onSuccess: showSaved })
    }

    return (
        <div className="space-y-5">
            <div className="space-y-1">
                <p className="font-semibold">{extension.name}</p>
                <p className="text-muted text-sm">You can edit the preferences for this extension here.</p>
            </div>
            {error && (
                <Alert intent="warning">
                    {error.reason?.includes("user config is missing")
                        ? "Fill out the required configuration options."
                        : error.reason}
                </Alert>
            )}
            {fields.map((field) => (
                <UserConfigField
                    key={field.name}
                    field={field}
                    entered={getEntered(field)}
                    onChange={(value) =>
                        setTyped((all) => ({ ...all, [id]: { ...all[id], [field.name ?? ""]: value } }))
                    }
                />
            ))}
            <Button
                intent="white"
                loading={isPending}
                className={error ? "motion-safe:animate-pulse" : undefined}
                onClick={saveAll}
            >
                Save
            </Button>
        </div>
    )
}

interface UserConfigFieldProps {
    field: ExtensionUserConfigField
    entered: string
    onChange: (value: string) => void
}

function UserConfigField({ field, entered, onChange }: UserConfigFieldProps) {
    const { type, label, default: fallback } = field
    const options = (field.options ?? []).map((option) => ({ value: option.value ?? "", label: option.label ?? "" }))
    const shownDefault =
        type === "select" ? (options.find(({ value }) => value === fallback)?.label ?? "N/A") : fallback
    const frame = { label, help: fallback ? `Default: ${shownDefault}` : undefined }

    // The text may be an API key.
    if (type === "text") return <TextInput {...frame} isSecret value={entered} onValueChange={onChange} />
    if (type === "switch") {
        return <Switch {...frame} value={entered === "true"} onValueChange={(isOn) => onChange(String(isOn))} />
    }
    if (type !== "select" || !field.options) return null
    return <Select {...frame} options={options} value={entered} onValueChange={onChange} />
}
