import { z } from "zod"
import { NO_CHOICE } from "@/core/state/settings-form"

/** For selects whose first option, `NO_CHOICE`, stands for an empty string. */
export const choiceSchema = z.string().transform((value) => (value === NO_CHOICE ? "" : value))
