import { z } from "zod"
import { NO_CHOICE } from "@/core/state/settings-form"

/** A select whose first option stands for an empty text. */
export const choiceSchema = z.string().transform((value) => (value === NO_CHOICE ? "" : value))

export const RESOLUTIONS = [
    { value: NO_CHOICE, label: "Highest" },
    { value: "480", label: "480p" },
    { value: "720", label: "720p" },
    { value: "1080", label: "1080p" },
]
