import { buildFormSchema } from "@/ui/form/form-schema"

/** What the user enters to search for an anime at a provider. */
export const OnlinestreamManualMatchForm = buildFormSchema(({ z }) =>
    z.object({ query: z.string("Title is required").min(1, "Title is required"), dubbed: z.boolean().default(false) }),
)
