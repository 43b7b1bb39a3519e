import { buildFormSchema } from "@/ui/form/form-schema"

/** What the user enters to find an anime at an online-stream provider. */
export const OnlinestreamManualMatchForm = buildFormSchema(({ z }) =>
    z.object({ query: z.string("Title is required").min(1, "Title is required"), dubbed: z.boolean().default(false) }),
)
