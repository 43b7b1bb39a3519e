import { z } from "zod"
import { NO_CHOICE } from "@/core/state/settings-form"

/** For a select whose first option stands for an empty string. */
export const choiceSchema = z.string().transform((value) => (value === NO_CHOICE ? "" : value))
