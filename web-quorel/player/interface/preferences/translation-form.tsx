/*
 * Edits the translation settings separately from the other preferences, with its own edits and its
 * own save button. The form starts from the server's settings filled up with defaults, and
 * `ProviderFields` shows the inputs that fit the chosen provider. Saving merges the changes into
 * the current settings, sends them to the server and then tells the managers of the running player
 * which language to translate to.
 */
import { useStore } from "jotai"
import { useState } from "react"
import { useSaveMediaPlayerSettings } from "@/core/api/settings"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"
import { Button } from "@/ui/feedback/button"
import { EditedForm } from "@/ui/form/edited-form"
import { NO_EDITS } from "@/ui/form/edits"
import { Field } from "@/ui/form/field"
import { useWatch } from "@/ui/form/form"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import { PLAYER_TEXT_FIELD_PROPS } from "./player-text-field-props"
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

/** Settings for subtitles that the server translates. */
export function TranslationForm({ onCancel }: { onCancel: () => void }) {
    // The managers are read from this store at the time of saving, so the form doesn't rerender
    // when they change.
    const player = useStore()
    // Undefined while there is no server status. The form then shows the defaults.
    const mediaPlayer = useServerStatus()?.settings?.mediaPlayer
    const { mutateAsync: saveSettings } = useSaveMediaPlayerSettings()

    // Kept apart from the stored settings, which can change while the form is open.
    const [edits, setEdits] = useState(NO_EDITS)

    // `correctModel` has to run after the changes are merged. Suppose the server has no model and
    // the user switches from "google" to "openai": `readTranslationSettings` fills in
    // `LOCAL_MODEL` for the old provider, and only the merged settings reveal that OpenAI needs
    // `OPENAI_MODEL`.
    const save = async (_: TranslationSettings, changes: Partial<TranslationSettings>) => {
        // Also save the defaults that the form shows but the server lacks. Without a target language, nothing would be
        // translated.
        const saved = await saveSettings((current) => correctModel({ ...readTranslationSettings(current), ...changes }))
        // Reached only once the request has succeeded. If it rejects, there is no success message
        // and the player keeps its current language.
        toast.success("Translation settings saved")
        // Uses the settings that were sent, not the form's values, so the player matches what was
        // saved. With translation on and "de" as the target, `language` is "de". With translation
        // off or no target, it is null.
        const { vcTranslate, vcTranslateTargetLanguage } = saved?.sent.mediaPlayer ?? {}
        const language = (vcTranslate && vcTranslateTargetLanguage) || null
        // Either manager can be missing, so each one is updated on its own.
        player.get(subtitleManagerAtom)?.updateShouldTranslate(language)
        player.get(mediaCaptionsManagerAtom)?.updateShouldTranslate(language)
    }
    return (
        <EditedForm
            schema={videoCoreTranslationSettingsSchema}
            stored={readTranslationSettings(mediaPlayer ?? {})}
            edits={edits}
            setEdits={setEdits}
            save={save}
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
                <Field.Submit intent="white">Save</Field.Submit>
            </div>
        </EditedForm>
    )
}

/**
 * Has to be rendered inside `EditedForm`, because `useWatch` is given only a field name and no
 * form.
 */
function ProviderFields() {
    const provider = useWatch<TranslationSettings, "vcTranslateProvider">({ name: "vcTranslateProvider" })
    // Decides on the base URL field, the model placeholder and whether the API key is labelled as
    // optional.
    const isOwnServer = provider === "openai-compatible"
    // All providers have a target language. "google" needs nothing else, "deepl" adds the API key,
    // "openai" adds model and key, and "openai-compatible" adds the base URL as well.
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
                    {...PLAYER_TEXT_FIELD_PROPS}
                    name="vcTranslateBaseUrl"
                    label="Base URL"
                    placeholder={LOCAL_MODEL_ADDRESS}
                    help="OpenAI-compatible /v1 endpoint, e.g. LM Studio or Ollama."
                />
            )}
            {(isOwnServer || provider === "openai") && (
                <Field.Text
                    {...PLAYER_TEXT_FIELD_PROPS}
                    name="vcTranslateModel"
                    label="Model"
                    placeholder={isOwnServer ? LOCAL_MODEL : OPENAI_MODEL}
                />
            )}
            {provider !== "google" && (
                <Field.Text
                    {...PLAYER_TEXT_FIELD_PROPS}
                    name="vcTranslateApiKey"
                    type="password"
                    label={isOwnServer ? "API Key (optional)" : "API Key"}
                    placeholder="Enter your API key"
                />
            )}
        </>
    )
}
