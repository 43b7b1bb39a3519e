import { useStore } from "jotai"
import { useSaveMediaPlayerSettings } from "@/core/api/settings"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { Field } from "@/ui/form/field"
import { Form, useWatch } from "@/ui/form/form"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import { TARGET_LANGUAGES } from "./target-languages"
import {
    correctModel,
    LOCAL_MODEL,
    LOCAL_MODEL_ADDRESS,
    OPENAI_MODEL,
    readTranslationSettings,
    TRANSLATION_PROVIDERS,
    type TranslationSettings,
    videoCoreTranslationSettingsSchema,
} from "./translation-settings"
import { TYPED_INSIDE } from "./typed-inside"

/** Has subtitles translated by the server. */
export function TranslationForm({ onCancel }: { onCancel: () => void }) {
    const player = useStore()
    const mediaPlayer = useServerStatus()?.settings?.mediaPlayer
    const { mutateAsync: saveSettings } = useSaveMediaPlayerSettings()

    const save = async (settings: TranslationSettings) => {
        if (!mediaPlayer) return
        await saveSettings({ mediaPlayer: { ...mediaPlayer, ...correctModel(settings) } })
        toast.success("Translation settings saved")
        const language = settings.vcTranslate ? settings.vcTranslateTargetLanguage : null
        player.get(subtitleManagerAtom)?.updateShouldTranslate(language)
        player.get(mediaCaptionsManagerAtom)?.updateShouldTranslate(language)
    }
    return (
        <Form
            // It starts anew with the server's settings when they come late.
            key={mediaPlayer ? "known" : "unknown"}
            schema={videoCoreTranslationSettingsSchema}
            defaultValues={readTranslationSettings(mediaPlayer ?? {})}
            onSubmit={save}
            stackClass="space-y-5"
        >
            <Field.Switch
                name="vcTranslate"
                side="right"
                label="Enable Translation"
                help="Automatically translate subtitle tracks to your selected language"
            />
            <Field.Select name="vcTranslateProvider" label="Provider" options={TRANSLATION_PROVIDERS} />
            <ProviderFields />
            <p className="text-muted text-sm">
                Reloading the player is required only when switching translation provider, language, endpoint, model, or
                API key.
            </p>
            <div className="flex justify-end gap-2">
                <Button intent="gray-basic" onClick={onCancel}>
                    Cancel
                </Button>
                {/* Sent without the server's other settings, these would overwrite them. */}
                <Field.Submit intent="white" disabled={!mediaPlayer}>
                    Save
                </Field.Submit>
            </div>
        </Form>
    )
}

/** What the chosen provider needs to know. */
function ProviderFields() {
    const provider = useWatch<TranslationSettings, "vcTranslateProvider">({ name: "vcTranslateProvider" })
    const isOwnServer = provider === "openai-compatible"
    return (
        <>
            {provider === "deepl" && <p className="text-muted text-sm">DeepL does not support all target languages.</p>}
            <Field.Select
                name="vcTranslateTargetLanguage"
                label="Target Language"
                help="Select the language you want subtitles to be translated to"
                options={TARGET_LANGUAGES}
            />
            {isOwnServer && (
                <Field.Text
                    {...TYPED_INSIDE}
                    name="vcTranslateBaseUrl"
                    label="Base URL"
                    placeholder={LOCAL_MODEL_ADDRESS}
                    help="OpenAI-compatible /v1 endpoint, e.g. LM Studio or Ollama."
                />
            )}
            {(isOwnServer || provider === "openai") && (
                <Field.Text
                    {...TYPED_INSIDE}
                    name="vcTranslateModel"
                    label="Model"
                    placeholder={isOwnServer ? LOCAL_MODEL : OPENAI_MODEL}
                />
            )}
            {provider !== "google" && (
                <Field.Text
                    {...TYPED_INSIDE}
                    name="vcTranslateApiKey"
                    type="password"
                    label={isOwnServer ? "API Key (optional)" : "API Key"}
                    placeholder="Enter your API key"
                />
            )}
        </>
    )
}
