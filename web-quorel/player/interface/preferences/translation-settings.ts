/*
 * Defines the shape, defaults and provider choices of the translation settings.
 * `readTranslationSettings` turns stored settings into a complete set for the form, and
 * `correctModel` adjusts the model name before a save.
 */
import type { z } from "zod"
import type { MediaPlayerSettings } from "@/core/records/server-settings"
import { buildFormSchema } from "@/ui/form/form-schema"

/**
 * Missing fields get defaults, but empty strings pass, so an empty key or model doesn't block
 * saving.
 */
export const videoCoreTranslationSettingsSchema = buildFormSchema(({ z }) =>
    z.object({
        vcTranslate: z.boolean().default(false),
        vcTranslateProvider: z.string().default("google"),
        vcTranslateTargetLanguage: z.string().default("en"),
        vcTranslateApiKey: z.string().default(""),
        vcTranslateBaseUrl: z.string().default(""),
        vcTranslateModel: z.string().default(""),
    }),
)

/**
 * The output type has no optional fields, because the schema fills each of them.
 */
export type TranslationSettings = z.output<typeof videoCoreTranslationSettingsSchema>

/** Usual URL of a program that runs language models on the server's machine. */
export const LOCAL_MODEL_ADDRESS = "http://127.0.0.1:1234/v1"
export const OPENAI_MODEL = "gpt-4o-mini"
export const LOCAL_MODEL = "local-model"

/**
 * The values are also compared as literals in this module and in `ProviderFields`, so change them
 * together.
 */
export const TRANSLATION_PROVIDERS = [
    { value: "google", label: "Google Free" },
    { value: "deepl", label: "DeepL" },
    { value: "openai", label: "OpenAI" },
    { value: "openai-compatible", label: "OpenAI Compatible" },
]

/** Returns the server's translation settings, completed with defaults. */
export function readTranslationSettings(mediaPlayer: Partial<MediaPlayerSettings>): TranslationSettings {
    // Determined first because the model's default depends on it: an empty model becomes
    // "gpt-4o-mini" for "openai" and "local-model" otherwise. `||` also replaces empty strings,
    // whereas the API key uses `??` and may stay empty.
    const provider = mediaPlayer.vcTranslateProvider || "google"
    return {
        vcTranslate: mediaPlayer.vcTranslate ?? false,
        vcTranslateProvider: provider,
        vcTranslateTargetLanguage: mediaPlayer.vcTranslateTargetLanguage || "en",
        vcTranslateApiKey: mediaPlayer.vcTranslateApiKey ?? "",
        vcTranslateBaseUrl: mediaPlayer.vcTranslateBaseUrl || LOCAL_MODEL_ADDRESS,
        vcTranslateModel: mediaPlayer.vcTranslateModel || (provider === "openai" ? OPENAI_MODEL : LOCAL_MODEL),
    }
}

/** If the provider is OpenAI, replaces `LOCAL_MODEL` or an empty model name with `OPENAI_MODEL`. */
export function correctModel(settings: TranslationSettings): TranslationSettings {
    const { vcTranslateProvider, vcTranslateModel } = settings
    // Any other model name counts as the user's choice and is kept.
    const isForeign = vcTranslateProvider === "openai" && ["", LOCAL_MODEL].includes(vcTranslateModel)
    return isForeign ? { ...settings, vcTranslateModel: OPENAI_MODEL } : settings
}
