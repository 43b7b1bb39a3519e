import { Save } from "lucide-react"
import { Field } from "@/ui/form/field"
import { useFormState } from "@/ui/form/form"
import { cn } from "@/ui/foundation/class-names"

export function SettingsSaveButton({ isPending = false }: { isPending?: boolean }) {
    const { isDirty } = useFormState()
    return (
        <Field.Submit
            role="save"
            intent="white"
            rounded
            leftIcon={<Save />}
            loading={isPending}
            className={cn(isDirty && "motion-safe:animate-pulse")}
        >
            Save
        </Field.Submit>
    )
}
