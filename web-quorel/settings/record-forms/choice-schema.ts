import { z } from "zod"
import { NO_CHOICE } from "@/core/state/settings-form"

/** A select whose first option stands for an empty text. */
export const choiceSchema = z.string().transform((value) => (value === NO_CHOICE ? "" : value))
